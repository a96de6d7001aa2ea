import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import type { UploadFile } from '@/platform/files/pickFiles';

import type { ComposeAttachment } from './letter';

type List = {
  add: (file: ComposeAttachment) => void;
  /** Changes an attachment, unless the person has taken it out again. */
  change: (id: string, changes: Partial<ComposeAttachment>) => void;
};

/** Uploads files one after the other, and shows in a list how each gets on. */
export async function attachFiles(files: UploadFile[], { add, change }: List) {
  for (const file of files) {
    const { name: filename, type: contentType = 'application/octet-stream' } = file;
    const id = `local-${Date.now()}-${filename}`;
    add({ id, filename, contentType, size: 0, uploading: true });
    await apiClient.uploadMailAttachment(file).then(
      (stored) => change(id, { ...stored, uploading: false }),
      (failure) => change(id, { uploading: false, error: getApiErrorMessage(failure, 'Upload failed') }),
    );
  }
}
