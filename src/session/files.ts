import { apiClient } from '@/api/client';
import { downloadFile, forgetFiles, type LocalFile } from '@/platform/localFiles';

import { onPersonChange } from './person';

onPersonChange(forgetFiles);

/** What the address of a file's content must be asked with. */
const contentHeaders = (): Record<string, string> => {
  const token = apiClient.getAccessTokenSync();
  return token ? { Authorization: `Bearer ${token}` } : {};
};

/** Brings a file's content from the server to this device. */
export async function fetchFile(address: string, name: string): Promise<LocalFile> {
  const bring = () => downloadFile(address, contentHeaders(), name);
  const token = apiClient.getAccessTokenSync();
  return bring().catch(async (failure) => {
    await apiClient.me(); // Renews an expired session, which the download itself cannot.
    if (apiClient.getAccessTokenSync() === token) throw failure;
    return bring();
  });
}
