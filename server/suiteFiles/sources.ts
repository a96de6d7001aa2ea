import type { DriveNode, SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { rightTo } from './access';
import { filesOf, type StoredFile } from './files';
import { KINDS, type Kind } from './kinds';

/** What a person may open of what was made of files in Drive, their own first: others may have made theirs of the same file. */
function openable(files: StoredFile[], user: SessionUser) {
  const theirs = files.filter((file) => !file.trashedAt && rightTo(file, user));
  return theirs.toSorted((a, b) => Number(b.ownerId === user.id) - Number(a.ownerId === user.id));
}

export const findMadeFrom = (org: Org, user: SessionUser, kind: Kind, sourceDriveFileId: string) =>
  openable(filesOf(org, kind).where({ sourceDriveFileId }), user)[0];

type Links = Pick<DriveNode, 'linkedDocId' | 'linkedSheetId' | 'linkedPresentationId'>;

/** Names the documents that were made of a file in Drive, to those who may open them. */
export function madeFromDrive(org: Org, user: SessionUser): (driveFileId: string) => Links {
  const made = (kind: Kind) =>
    openable(filesOf(org, kind).where({}, { by: 'sourceDriveFileId', from: '' }), user)
      .toReversed()
      .map((file) => [file.sourceDriveFileId, file.id] as const);
  const [docs, sheets, slides] = [KINDS.docs, KINDS.sheets, KINDS.slides].map((kind) => new Map(made(kind)));
  return (id) => ({
    linkedDocId: docs?.get(id),
    linkedSheetId: sheets?.get(id),
    linkedPresentationId: slides?.get(id),
  });
}

/** What was made of a file outlives it. */
export function forgetSource(org: Org, sourceDriveFileId: string) {
  for (const kind of Object.values(KINDS))
    for (const file of filesOf(org, kind).where({ sourceDriveFileId }))
      filesOf(org, kind).put({ ...file, sourceDriveFileId: undefined });
}
