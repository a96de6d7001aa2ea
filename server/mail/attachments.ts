/*
 * Ties uploaded files to the mails that carry them. A file is first kept under its uploader's id,
 * letters then name it by its own id, and from then on whoever owns a copy of the message can open
 * it through that copy.
 */
import type { MailAttachment, SessionUser } from '@/shared';

import { FileAnswer, type ReceivedFile } from '../core/files';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { findCopy } from './copies';
import { keepUpload, uploads } from './uploads';

/** Keeps a file for the mails that a person is about to write. */
export function keepAttachment(org: Org, user: SessionUser, file: ReceivedFile): MailAttachment {
  keepUpload(org, user.id, file);
  return file;
}

const missing = () => refuse(400, 'An attachment is missing.');

export const findAttachments = (org: Org, ids: string[] = []): MailAttachment[] =>
  ids.map((id) => {
    const { ownerId, holders, ...file } = uploads(org).find(id) ?? missing();
    return file;
  });

/** Nobody can send a file that somebody else has uploaded. */
export function checkOwner(org: Org, user: SessionUser, ids: string[] = []) {
  // An unknown id gives undefined, which differs from the user's id, so it is refused in the same
  // words as somebody else's file.
  if (ids.some((id) => uploads(org).find(id)?.ownerId !== user.id)) missing();
}

export function openAttachment(org: Org, user: SessionUser, id: string, attachmentId: string) {
  // What counts is the reader's own copy of the message, not who uploaded the file, so recipients
  // can open it too.
  const attachment = findCopy(org, user, id).attachments.find((file) => file.id === attachmentId);
  const content = attachment && org.files.find(attachment.id);
  return content ? new FileAnswer(content, attachment) : refuse(404, 'This attachment no longer exists.');
}
