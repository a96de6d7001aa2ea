import { memberName, type SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { holderOf, pathsIn } from './access';
import { detachCopies } from './madeFrom';
import { freeName } from './names';
import { add, nodes, type StoredNode } from './nodes';
import { closeLink, forgetGrants } from './sharing';

/**
 * Gives the files of somebody who leaves to somebody else, in a folder of their own. Colleagues with whom they were
 * shared keep their access; strangers with a link to them do not.
 */
export function handOverDrive(org: Org, leaver: SessionUser, heir: SessionUser) {
  detachCopies(org, leaver);
  const before = pathsIn(org);
  const isLeavers = (node: StoredNode) => holderOf(before(node)) === leaver.id;
  forgetGrants(org, (id, node) => id === leaver.id || (id === heir.id && isLeavers(node)));
  for (const node of nodes(org).where({}, { by: 'linkToken', from: '' })) if (isLeavers(node)) closeLink(org, node);

  const top = nodes(org).where({ parentId: leaver.id });
  const name = `Files of ${memberName(leaver)}`;
  const folderId = top.some(({ trashedAt }) => !trashedAt)
    ? add(org, heir, { name: freeName(org, heir.id, name), kind: 'folder', parentId: heir.id }).id
    : heir.id;
  for (const node of top) nodes(org).put({ ...node, parentId: node.trashedAt ? heir.id : folderId });

  // What they have made in a colleague's Drive is that colleague's from now on.
  const after = pathsIn(org);
  for (const node of nodes(org).where({ ownerId: leaver.id }))
    nodes(org).put({ ...node, ownerId: holderOf(after(node)) ?? heir.id });
}
