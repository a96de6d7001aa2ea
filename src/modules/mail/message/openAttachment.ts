import { apiClient } from '@/api/client';
import { keepFile, shareFile } from '@/platform/files/localFiles';
import type { MailAttachment } from '@/shared/mail';
import { alert } from '@/ui/dialogs/dialogs';

/** Fetches a file of a message and hands it to the person. */
export async function openAttachment(messageId: string, { id, filename, contentType }: MailAttachment) {
  const content = await apiClient.downloadMailAttachment(messageId, id);
  const file = await keepFile(filename, contentType, content);
  if (!(await shareFile(file))) alert('Saved', file.uri);
}
