import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { keepFile, shareFile } from '@/platform/localFiles';
import type { MailAttachment } from '@/shared/mail';
import { alert } from '@/ui/dialogs';

/** Fetches a file of a message and hands it to the person. */
export async function openAttachment(messageId: string, { id, filename, contentType }: MailAttachment) {
  try {
    const content = await apiClient.downloadMailAttachment(messageId, id);
    const file = await keepFile(filename, contentType, content);
    if (!(await shareFile(file))) alert('Saved', file.uri);
  } catch (failure) {
    alert('Download failed', getApiErrorMessage(failure));
  }
}
