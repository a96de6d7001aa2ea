import { type DriveNode, type SessionUser, splitName } from '@/shared';

import { personName } from '../core/people';
import { remember } from '../core/remember';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { holderOf, isTrashed, mayChange, mayOpen, owns, type Path, pathsIn } from './access';
import { madeFromDrive } from './madeFrom';
import { marks, nodes, type StoredNode } from './nodes';

/** The folders in which somebody else can open something, though perhaps not everything. */
function partlyShared(org: Org, pathOf: (node: StoredNode) => Path) {
  const open = [...nodes(org).where({ isGranted: true }), ...nodes(org).where({}, { by: 'linkToken', from: '' })];
  const paths = open.map(pathOf).filter((path) => !isTrashed(path));
  return new Set(paths.flatMap((path) => path.map(({ id }) => id)));
}

/** The folder above whose public link opens this as well, for as long as its owner works here. */
function publicFolderOf(org: Org, user: SessionUser, path: Path): DriveNode['publicFolder'] {
  const at = path.slice(0, -1).findLastIndex(({ linkToken }) => linkToken);
  if (at < 0 || !findPerson(org, holderOf(path) ?? '')) return undefined;
  return { name: mayOpen(path.slice(0, at + 1), user) ? path[at]?.name : undefined };
}

/** Files and folders as one person sees them. */
export function asSeenBy(org: Org, user: SessionUser, pathOf = pathsIn(org)) {
  const nameOf = remember((id) => personName(org, id));
  const linksOf = madeFromDrive(org, user);
  const starred = new Set(marks(org).starredBy(user));
  const sharedBelow = partlyShared(org, pathOf);
  return (node: StoredNode): DriveNode => {
    const path = pathOf(node);
    const { id, name, kind, ownerId, createdAt, content } = node;
    return {
      id,
      name,
      kind,
      // A folder that the person cannot open is not there for them.
      parentId: mayOpen(path.slice(0, -1), user) ? node.parentId : null,
      size: content?.size,
      mime: content?.mime,
      extension: (kind === 'file' && splitName(name).ending.slice(1)) || undefined,
      createdAt,
      updatedAt: node.updatedAt,
      trashedAt: node.trashedAt,
      ownerId,
      ownerLabel: nameOf(ownerId),
      starred: starred.has(id),
      trashed: isTrashed(path),
      shared:
        sharedBelow.has(id) ||
        path.some((step) => step.isGranted || step.linkToken !== null || step.ownerId !== ownerId),
      publicLinkEnabled: node.linkToken !== null,
      publicFolder: publicFolderOf(org, user, path),
      canChange: mayChange(path, user),
      canDelete: owns(path, user),
      ...linksOf(path),
    };
  };
}
