import type { ChatAttachment, SessionUser } from '@/shared';
import { WEEK } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import type { ReceivedFile } from '../core/files';
import { onDue } from '../core/jobs';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { countNoLonger, countUnsent } from '../drive/room';
import { uploads } from './records';
import { enter } from './spaces';

const FORGOTTEN = 'chat-upload-forgotten';

export function keepUpload(org: Org, user: SessionUser, spaceId: string, file: ReceivedFile): ChatAttachment {
  enter(org, user, spaceId);
  const attachment = { ...file, key: file.id };
  uploads(org).put({ ...attachment, ownerId: user.id, spaceId });
  countUnsent(org, user.id, file);
  org.schedule(FORGOTTEN, fromNow(WEEK), { id: file.id });
  return attachment;
}

// Files that were uploaded and never sent.
onDue<{ id: string }>(FORGOTTEN, (org, { id }) => {
  if (!uploads(org).find(id)) return;
  letGo(org, id);
  org.files.remove(id);
});

function letGo(org: Org, id: string) {
  uploads(org).remove(id);
  countNoLonger(org, id);
}

/** Removes a file that its sender has taken out again. One that has been sent stays. */
export function removeUpload(org: Org, user: SessionUser, id: string) {
  uploads(org).need(id, 'This attachment no longer exists.', ({ ownerId }) => ownerId === user.id);
  letGo(org, id);
  org.files.remove(id);
}

/** Each uploaded file goes with one message, so that deleting that message takes it away. */
export function takeUpload(org: Org, user: SessionUser, spaceId: string, id: string): ChatAttachment {
  const upload = uploads(org).find(id);
  if (upload?.ownerId !== user.id || upload.spaceId !== spaceId) return refuse(400, 'An attachment is missing.');
  letGo(org, id);
  const { ownerId, spaceId: _, ...attachment } = upload;
  return attachment;
}
