import { type DriveNode, type SessionUser, splitName } from '@/shared';

import { personName } from '../core/people';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { isTrashed, mayChange, mayOpen, pathsIn } from './access';
import { madeFromDrive } from './madeFrom';
import { marks, type StoredNode } from './nodes';

/** Files and folders as one person sees them. */
export function asSeenBy(org: Org, user: SessionUser, pathOf = pathsIn(org)) {
  const nameOf = remember((id) => personName(org, id));
  const linksOf = madeFromDrive(org, user);
  const starred = new Set(marks(org).starredBy(user));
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
      shared: path.some((step) => step.isGranted || step.linkToken !== null || step.ownerId !== ownerId),
      publicLinkEnabled: node.linkToken !== null,
      canChange: mayChange(path, user),
      ...linksOf(path),
    };
  };
}
