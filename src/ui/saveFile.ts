import { getApiErrorMessage } from '@/api/errors';
import { type LocalFile, shareFile } from '@/platform/files/localFiles';

import { alert } from './dialogs/dialogs';

/** Gives a file to the person. Where no app can take it, they learn at least where it is. */
export async function handOver(file: LocalFile, otherwise: string) {
  if (!(await shareFile(file))) alert(otherwise, file.uri);
}

/** Gives a file to the person as soon as it is on this device, and says when that fails. */
export async function saveFile(bring: Promise<LocalFile>, type?: string) {
  try {
    const file = await bring;
    await handOver({ ...file, type: type || file.type }, 'Downloaded');
  } catch (failure) {
    alert('Download failed', getApiErrorMessage(failure, 'Unknown error'));
  }
}
