import { getApiErrorMessage } from '@/api/errors';
import { type LocalFile, shareFile } from '@/platform/localFiles';

import { alert } from './dialogs';

/** Gives a file to the person as soon as it is on this device, and says when that fails. */
export async function saveFile(bring: Promise<LocalFile>, type?: string) {
  try {
    const file = await bring;
    const isShared = await shareFile({ ...file, type: type || file.type });
    if (!isShared) alert('Downloaded', file.uri);
  } catch (failure) {
    alert('Download failed', getApiErrorMessage(failure, 'Unknown error'));
  }
}
