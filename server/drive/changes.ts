import type { output } from 'zod';

import type { createFolderSchema, moveNodeSchema, SessionUser } from '@/shared';

import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import {
  checkPublishing,
  holderOf,
  isPublic,
  isTrashed,
  mayChange,
  ownsAll,
  reach,
  reachFolder,
  reachWhole,
} from './access';
import { versions } from './content';
import { copyInto } from './copying';
import { listDrive } from './listing';
import { forgetSource } from './madeFrom';
import { claimName, freeName } from './names';
import { add, change, marks, nodes, type StoredNode } from './nodes';
import { asSeenBy } from './view';

export function createFolder(org: Org, user: SessionUser, { name, parentId }: output<typeof createFolderSchema>) {
  const folder = reachFolder(org, user, parentId);
  claimName(org, folder.id, name);
  return asSeenBy(org, user)(add(org, user, { name, kind: 'folder', parentId: folder.id }));
}

export function renameNode(org: Org, user: SessionUser, id: string, input: { name: string }) {
  const { node } = reach(org, user, id, 'editor');
  const { name } = onNewest(node, input);
  if (name === node.name) return;
  claimName(org, node.parentId, name);
  change(org, user, node, { name });
}

const NOW_PUBLIC =
  'A public link to that folder has been turned on or off meanwhile. Look at it again, then move this.';

/** Where a file or folder can go. */
function reachTarget(org: Org, user: SessionUser, node: StoredNode, parentId: string | null | undefined) {
  const target = reachFolder(org, user, parentId);
  if (target.path.some(({ id }) => id === node.id)) refuse(400, 'A folder cannot go into itself.');
  return target;
}

export function moveNode(org: Org, user: SessionUser, id: string, input: output<typeof moveNodeSchema>) {
  const { node, path } = reach(org, user, id, 'editor');
  if (node.trashedAt) refuse(409, `“${node.name}” is in the trash.`); // It would go where nobody sees it.
  const target = reachTarget(org, user, node, input.parentId);
  checkSeen({ isPublic: isPublic(target.path) }, input, NOW_PUBLIC);
  checkPublishing(org, user, target.path, path);
  if (target.id === node.parentId) return;
  const leaves = (holderOf(target.path) ?? target.id) !== holderOf(path);
  if (leaves) reachWhole(org, user, id); // Leaving a Drive takes the right to all of it, so that nobody carries off what others have shared with them.
  claimName(org, target.id, node.name);
  nodes(org).put({ ...node, parentId: target.id });
}

export function copyNode(org: Org, user: SessionUser, id: string, parentId?: string | null) {
  const { node, path } = reach(org, user, id);
  const target = reachTarget(org, user, node, parentId);
  checkPublishing(org, user, target.path, path);
  copyInto(org, user, node, target.id);
}

export function trashNode(org: Org, user: SessionUser, id: string) {
  const { node, path } = reach(org, user, id, 'editor');
  const trashed = { trashedAt: now().toISOString(), trashedBy: user.id, wasPublic: isPublic(path) };
  if (!node.trashedAt) nodes(org).put({ ...node, ...trashed });
}

/**
 * Brings something back to its folder, or to the top of My Drive when that is gone or closed to the person. Whoever has
 * thrown it away can always put it back.
 */
export function restoreNode(org: Org, user: SessionUser, id: string) {
  const { node, path } = reach(org, user, id, 'editor');
  if (!isTrashed(path)) return;
  const above = path.slice(0, -1);
  const staysHere = !isTrashed(above) && (node.trashedBy === user.id || mayChange(above, user));
  const parentId = staysHere ? node.parentId : user.id;
  if (parentId !== node.parentId) reachWhole(org, user, id);
  else if (!node.wasPublic) checkPublishing(org, user, above); // The link may have come meanwhile.
  const name = freeName(org, parentId, node.name);
  nodes(org).put({ ...node, parentId, name, trashedAt: null }, name);
}

/** Puts something at the top of its maker's trash. */
const giveBack = (org: Org, node: StoredNode) =>
  nodes(org).put({ ...node, parentId: node.ownerId, trashedAt: node.trashedAt ?? now().toISOString() });

/**
 * Deletes what is somebody's own, with all that they have put into it. What was thrown away before its folder stays in
 * the trash without it, and so does what colleagues have made there, with what else they keep in it.
 */
function erase(org: Org, user: SessionUser, node: StoredNode, isKept = false) {
  const isOwn = node.ownerId === user.id;
  if (!isOwn && !isKept) giveBack(org, node);
  for (const child of nodes(org).where({ parentId: node.id }))
    if (!child.trashedAt) erase(org, user, child, !isOwn);
    else if (isOwn) giveBack(org, child);
  if (!isOwn) return;
  for (const { state } of versions(org).of(node.id)) org.files.remove(state.fileId);
  versions(org).forget(node.id);
  marks(org).forget(node.id);
  forgetSource(org, node.id);
  if (node.linkToken) org.withdraw('drive', node.linkToken);
  nodes(org).remove(node.id);
}

export function deleteNode(org: Org, user: SessionUser, id: string, step: object) {
  const { node, path } = reachWhole(org, user, id);
  if (!isTrashed(path)) refuse(409, `“${node.name}” is not in the trash, so it can't be deleted for good.`);
  const { name, trashedAt, updatedAt } = node;
  const refusal = `“${name}” has been out of the trash meanwhile. Look at it again, then delete it.`;
  checkSeen({ trashedAt, updatedAt }, step, refusal);
  erase(org, user, node);
}

/** Empties the trash. What also holds things of others stays. */
export function emptyTrash(org: Org, user: SessionUser, step: object) {
  const ids = listDrive(org, user, { view: 'trash' }).nodes.map(({ id }) => id);
  checkSeen({ ids }, step, 'Something else is in the trash by now. Look at it again, then empty it.');
  for (const id of ids) {
    const node = nodes(org).find(id);
    if (node && ownsAll(org, user, node)) erase(org, user, node);
  }
}
