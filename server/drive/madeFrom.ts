import type { DriveNode, SessionUser } from '@/shared';

import { users } from '../core/session';
import type { Org } from '../core/store';
import { rightTo } from '../suiteFiles/access';
import { filesOf, type StoredFile } from '../suiteFiles/files';
import { KINDS, type Kind } from '../suiteFiles/kinds';
import { mayChange, type Path, pathsIn } from './access';
import { nodes } from './nodes';

const isOpen = (user: SessionUser) => (file: StoredFile) => !file.trashedAt && rightTo(file, user) !== undefined;

/**
 * What a person reads in an editor in place of a file in Drive: their own copy, or one by somebody who may change the
 * file itself. Whoever may only read the file puts no words of theirs in its place.
 */
export function findMadeFrom(org: Org, user: SessionUser, kind: Kind, path: Path): StoredFile | undefined {
  const made = filesOf(org, kind)
    .where({ sourceDriveFileId: path.at(-1)?.id })
    .filter(isOpen(user));
  const byEditor = ({ ownerId }: StoredFile) => {
    const owner = users(org).find(ownerId);
    return owner !== undefined && mayChange(path, owner);
  };
  return made.find(({ ownerId }) => ownerId === user.id) ?? made.find(byEditor);
}

type Links = Pick<DriveNode, 'linkedDocId' | 'linkedSheetId' | 'linkedPresentationId'>;

/** Names the documents that stand for files in Drive, to those who may open them. */
export function madeFromDrive(org: Org, user: SessionUser): (path: Path) => Links {
  const linkTo = (kind: Kind) => {
    const made = filesOf(org, kind).where({}, { by: 'sourceDriveFileId', from: '' }).filter(isOpen(user));
    const sources = new Set(made.map(({ sourceDriveFileId }) => sourceDriveFileId));
    return (path: Path) => (sources.has(path.at(-1)?.id) ? findMadeFrom(org, user, kind, path)?.id : undefined);
  };
  const [doc, sheet, presentation] = [linkTo(KINDS.docs), linkTo(KINDS.sheets), linkTo(KINDS.slides)];
  return (path) => ({ linkedDocId: doc(path), linkedSheetId: sheet(path), linkedPresentationId: presentation(path) });
}

const detach = (org: Org, kind: Kind, file: StoredFile) =>
  filesOf(org, kind).put({ ...file, sourceDriveFileId: undefined });

/** Takes the source from copies of files that their reader could not change, before their documents go to a colleague. */
export function detachCopies(org: Org, reader: SessionUser) {
  const pathOf = pathsIn(org);
  for (const kind of Object.values(KINDS))
    for (const file of filesOf(org, kind).where({ ownerId: reader.id })) {
      const source = file.sourceDriveFileId && nodes(org).find(file.sourceDriveFileId);
      if (source && !mayChange(pathOf(source), reader)) detach(org, kind, file);
    }
}

/** Forgets a deleted file as the source of documents: these outlive it, and neither stands for the other any more. */
export function forgetSource(org: Org, sourceDriveFileId: string) {
  for (const kind of Object.values(KINDS))
    for (const file of filesOf(org, kind).where({ sourceDriveFileId })) detach(org, kind, file);
}
