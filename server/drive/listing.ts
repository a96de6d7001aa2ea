import type { output } from 'zod';

import type { DriveListing, DriveView, driveQuerySchema, SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { isInTrashOf, isPublic, isTrashed, mayOpen, owns, type Path, pathsIn, reachFolder } from './access';
import { marks, nodes, type StoredNode } from './nodes';
import { asSeenBy } from './view';

type PathOf = ReturnType<typeof pathsIn>;

/** How many files a person's recent ones are. */
const RECENT = 100;

const { compare } = new Intl.Collator('en', { numeric: true });
const byName = (a: StoredNode, b: StoredNode) => compare(a.name, b.name);
const newestFirst = (a: StoredNode, b: StoredNode) => b.updatedAt.localeCompare(a.updatedAt);

export const inFolder = (org: Org, parentId: string) => nodes(org).where({ parentId, trashedAt: null }).sort(byName);

/** What a view would show if nothing had been thrown away or closed to the person meanwhile. */
const COLLECTED: Record<Exclude<DriveView, 'my'>, (org: Org, user: SessionUser, pathOf: PathOf) => StoredNode[]> = {
  shared: (org, user, pathOf) =>
    nodes(org)
      .where({ isGranted: true })
      .filter((node) => !owns(pathOf(node), user))
      .sort(newestFirst),
  recent: (org, user) =>
    marks(org)
      .usedBy(user, RECENT)
      .flatMap((id) => nodes(org).find(id) ?? [])
      .filter(({ kind }) => kind === 'file')
      .sort(newestFirst),
  starred: (org, user) =>
    marks(org)
      .starredBy(user)
      .flatMap((id) => nodes(org).find(id) ?? [])
      .sort(newestFirst),
  trash: (org, user, pathOf) =>
    nodes(org)
      .where({}, { by: 'trashedAt', from: '', descending: true })
      .filter((node) => isInTrashOf(pathOf(node), user)),
};

const withWords = (org: Org, words: string) => nodes(org).where({}, { by: 'updatedAt', descending: true, words });

/** Everything below the listed files and folders, and themselves, whose name has these words. */
function searchIn(org: Org, pathOf: PathOf, listed: StoredNode[], words: string) {
  const ids = new Set(listed.map(({ id }) => id));
  return withWords(org, words).filter((node) => pathOf(node).some(({ id }) => ids.has(id)));
}

const crumbs = (path: Path, user: SessionUser) =>
  path
    .map(({ id, name }, depth) => ({ id, name, isPublic: isPublic(path.slice(0, depth + 1)) }))
    .filter((_, depth) => mayOpen(path.slice(0, depth + 1), user));

export function listDrive(
  org: Org,
  user: SessionUser,
  { view, parentId, q }: output<typeof driveQuerySchema>,
): DriveListing {
  const folder = reachFolder(org, user, view === 'my' ? parentId : null, 'viewer');
  const pathOf = pathsIn(org);
  const listed = view === 'my' ? inFolder(org, folder.id) : COLLECTED[view](org, user, pathOf);
  const isOfPlace = view !== 'my' || folder.path.length > 0; // At the top of My Drive, people search all that they may open.
  const search = (words: string) => (isOfPlace ? searchIn(org, pathOf, listed, words) : withWords(org, words));
  const found = q?.trim() ? search(q) : listed;
  const isShown = (node: StoredNode) => {
    const path = pathOf(node);
    return isTrashed(path) === (view === 'trash') && mayOpen(path, user);
  };
  return {
    nodes: found.filter(isShown).map(asSeenBy(org, user, pathOf)),
    breadcrumbs: crumbs(folder.path, user),
    parentId: folder.path.at(-1)?.id ?? null,
  };
}
