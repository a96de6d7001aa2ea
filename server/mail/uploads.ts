import type { MailAttachment } from '@/shared';
import { DAY, WEEK } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import { onDue } from '../core/jobs';
import type { Org } from '../core/store';
import { countNoLonger, countUnsent } from '../drive/room';

/** A file that somebody has uploaded. It stays as long as anybody's copy of a message holds it. */
type Upload = MailAttachment & {
  ownerId: string;
  /** How many copies hold it. For the oldest files nobody has counted, so they stay for good. */
  holders?: number;
};

export const uploads = (org: Org) => org.records<Upload>('mail-upload');

const FORGOTTEN = 'mail-upload-forgotten';

export function keepUpload(org: Org, ownerId: string, file: MailAttachment) {
  uploads(org).put({ ...file, ownerId, holders: 0 });
  countUnsent(org, ownerId, file);
  org.schedule(FORGOTTEN, fromNow(WEEK), { id: file.id });
}

function forget(org: Org, id: string) {
  uploads(org).remove(id);
  countNoLonger(org, id);
  org.files.remove(id);
}

// Files that were attached to a message that nobody has sent or saved.
onDue<{ id: string }>(FORGOTTEN, (org, { id }) => {
  if (uploads(org).find(id)?.holders === 0) forget(org, id);
});

/**
 * Counts the copies that hold each file, after one holds other files than before, or has gone. What is taken out of a
 * draft waits for a day, since its writer may still cancel that.
 */
export function countHolders(org: Org, before: MailAttachment[] = [], after?: MailAttachment[]) {
  const change = (file: MailAttachment, by: 1 | -1) => {
    const upload = uploads(org).find(file.id);
    if (upload?.holders === undefined) return;
    const holders = upload.holders + by;
    if (holders === 0 && !after) return forget(org, file.id);
    uploads(org).put({ ...upload, holders });
    if (holders === 0) org.schedule(FORGOTTEN, fromNow(DAY), { id: file.id });
  };
  for (const file of after ?? []) change(file, 1);
  for (const file of before) change(file, -1);
}
