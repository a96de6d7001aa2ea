/*
 * Carries out what people do with a suite file, from making it to deleting it for good. Apart from
 * createFile, each function starts with reach, which finds the file and refuses those without the
 * right, so nothing is written before that. Stars and times of use are kept per person in marks,
 * apart from the file.
 */
import type { output } from 'zod';

import type { SessionUser } from '@/shared';

import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { Refusal, refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { reach } from './access';
import { comments } from './comments';
import { add, change, filesOf, marks } from './files';
import { bodyIn, type Kind } from './kinds';
import { templateBody } from './templates';
import { keepOverwritten, versions } from './versions';
import { opened, whole } from './view';

const OVERTAKEN = 'Somebody else has changed this file meanwhile.';

export function createFile(org: Org, user: SessionUser, kind: Kind, input: output<Kind['rules']['create']>) {
  const { title, folderId, templateId } = input;
  // A body sent along wins over a template, and a template over the empty file.
  const body = bodyIn(kind, input) ?? (templateId ? templateBody(org, kind, templateId) : kind.empty(title));
  return add(org, user, kind, { title, folderId, body });
}

export function openFile(org: Org, user: SessionUser, kind: Kind, id: string) {
  const file = reach(org, user, kind, id);
  marks(org, kind).set(user, id, { usedAt: now().toISOString() });
  return opened(org, user, kind, file);
}

export function updateFile(
  org: Org,
  user: SessionUser,
  kind: Kind,
  id: string,
  input: output<Kind['rules']['update']>,
  sessionId?: string,
) {
  const file = reach(org, user, kind, id, 'edit');
  const { title = file.title, folderId = file.folderId } = onNewest(file, input);
  const body = bodyIn(kind, input);
  // A new title or folder alone cannot overwrite text, so it skips the comparison below and keeps
  // no version.
  if (body === undefined) return opened(org, user, kind, change(org, user, kind, file, { title, folderId }));
  const { basedOn, editor = sessionId } = input;
  const isElsewhere = file.writtenIn !== editor;
  // Text based on 10:00 is refused if another editor wrote at 10:05. The editor that wrote last
  // never conflicts with itself.
  if (isElsewhere && basedOn && file.writtenAt && file.writtenAt > basedOn) {
    // The editor merges both texts, and where they differ in the same word or cell, its own one stays.
    keepOverwritten(org, kind, file);
    // This refusal is returned and not thrown, so callers must tell it from an opened file.
    return new Refusal(409, OVERTAKEN, { newest: whole(org, user, kind, file) });
  }
  // An editor that does not say what it goes on from may not know what the same person has written elsewhere.
  if (file.writtenBy !== user.id || (isElsewhere && file.writtenIn && !basedOn)) keepOverwritten(org, kind, file);
  const changes = { title, folderId, body, writtenIn: editor, editor: input.editor };
  return opened(org, user, kind, change(org, user, kind, file, changes));
}

export function starFile(org: Org, user: SessionUser, kind: Kind, id: string, starred: boolean) {
  const file = reach(org, user, kind, id);
  marks(org, kind).set(user, id, { starred });
  return opened(org, user, kind, file);
}

export function trashFile(org: Org, user: SessionUser, kind: Kind, id: string) {
  const file = reach(org, user, kind, id, 'owner');
  // Trashing twice keeps the first time, which deleteFile compares with.
  filesOf(org, kind).put({ ...file, trashedAt: file.trashedAt ?? now().toISOString() });
}

export const restoreFile = (org: Org, user: SessionUser, kind: Kind, id: string) =>
  void filesOf(org, kind).put({ ...reach(org, user, kind, id, 'owner'), trashedAt: null });

export function deleteFile(org: Org, user: SessionUser, kind: Kind, id: string, step: object) {
  const { bodyId, title, trashedAt } = reach(org, user, kind, id, 'owner');
  if (!trashedAt) refuse(409, `“${title}” is not in the trash, so it can't be deleted for good.`);
  // A file that was restored and trashed again has a new trashedAt, so a deletion decided on
  // before that is refused.
  checkSeen(
    { updatedAt: trashedAt },
    step,
    `“${title}” has been out of the trash meanwhile. Look at it again, then delete it.`,
  );
  // The versions name their bodies, so the bodies go before the versions are forgotten. The file's
  // own record goes last.
  for (const { state } of versions(org, kind).of(id)) org.files.remove(state.bodyId);
  versions(org, kind).forget(id);
  comments(org).removeWhere({ fileId: id });
  marks(org, kind).forget(id);
  org.files.remove(bodyId);
  filesOf(org, kind).remove(id);
}
