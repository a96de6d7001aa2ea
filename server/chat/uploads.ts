import type { ChatAttachment, SessionUser } from '@/shared';
import { WEEK } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import type { ReceivedFile } from '../core/files';
import { onDue } from '../core/jobs';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { uploads } from './records';
import { enter } from './spaces';

const FORGOTTEN = 'chat-upload-forgotten';

export function keepUpload(org: Org, user: SessionUser, spaceId: string, file: ReceivedFile): ChatAttachment {
  enter(org, user, spaceId);
  const attachment = { ...file, key: file.id };
  uploads(org).put({ ...attachment, ownerId: user.id, spaceId });
  org.schedule(FORGOTTEN, fromNow(WEEK), { id: file.id });
  return attachment;
}

// Files that were uploaded and never sent.
onDue<{ id: string }>(FORGOTTEN, (org, { id }) => {
  if (!uploads(org).find(id)) return;
  uploads(org).remove(id);
  org.files.remove(id);
});

/** Each uploaded file goes with one message, so that deleting that message takes it away. */
export function takeUpload(org: Org, user: SessionUser, spaceId: string, id: string): ChatAttachment {
  const upload = uploads(org).find(id);
  if (upload?.ownerId !== user.id || upload.spaceId !== spaceId) return refuse(400, 'An attachment is missing.');
  uploads(org).remove(id);
  const { ownerId, spaceId: _, ...attachment } = upload;
  return attachment;
}
