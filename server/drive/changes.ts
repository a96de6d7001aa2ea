import type { output } from 'zod';

import type { createFolderSchema, SessionUser } from '@/shared';

import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { holderOf, isTrashed, mayChange, ownsAll, reach, reachFolder, reachWhole } from './access';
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

/** Where a file or folder can go. */
function reachTarget(org: Org, user: SessionUser, node: StoredNode, parentId: string | null | undefined) {
  const target = reachFolder(org, user, parentId);
  if (target.path.some(({ id }) => id === node.id)) refuse(400, 'A folder cannot go into itself.');
  return target;
}

export function moveNode(org: Org, user: SessionUser, id: string, parentId: string | null) {
  const { node, path } = reach(org, user, id, 'editor');
  const target = reachTarget(org, user, node, parentId);
  if (target.id === node.parentId) return;
  const leaves = (holderOf(target.path) ?? target.id) !== holderOf(path);
  if (leaves) reachWhole(org, user, id); // Nobody carries off what others have shared with them.
  claimName(org, target.id, node.name);
  nodes(org).put({ ...node, parentId: target.id });
}

export function copyNode(org: Org, user: SessionUser, id: string, parentId?: string | null) {
  const { node } = reach(org, user, id);
  copyInto(org, user, node, reachTarget(org, user, node, parentId).id);
}

export function trashNode(org: Org, user: SessionUser, id: string) {
  const { node } = reach(org, user, id, 'editor');
  nodes(org).put({ ...node, trashedAt: node.trashedAt ?? now().toISOString() });
}

/** Brings something back to its folder, or to the top of My Drive when that is gone or closed to the person. */
export function restoreNode(org: Org, user: SessionUser, id: string) {
  const { node, path } = reach(org, user, id, 'owner');
  if (!isTrashed(path)) return;
  const above = path.slice(0, -1);
  const parentId = mayChange(above, user) && !isTrashed(above) ? node.parentId : user.id;
  if (parentId !== node.parentId) reachWhole(org, user, id);
  const name = freeName(org, parentId, node.name);
  nodes(org).put({ ...node, parentId, name, trashedAt: null }, name);
}

/** What was thrown away before its folder stays in the trash without it, at the top of its maker's Drive. */
function erase(org: Org, node: StoredNode) {
  for (const child of nodes(org).where({ parentId: node.id }))
    if (child.trashedAt) nodes(org).put({ ...child, parentId: child.ownerId });
    else erase(org, child);
  for (const { state } of versions(org).of(node.id)) org.files.remove(state.fileId);
  versions(org).forget(node.id);
  marks(org).forget(node.id);
  forgetSource(org, node.id);
  if (node.linkToken) org.withdraw('drive', node.linkToken);
  nodes(org).remove(node.id);
}

export const deleteNode = (org: Org, user: SessionUser, id: string) => erase(org, reachWhole(org, user, id).node);

/** What also holds things of others stays. */
export function emptyTrash(org: Org, user: SessionUser) {
  for (const { id } of listDrive(org, user, { view: 'trash' }).nodes) {
    const node = nodes(org).find(id);
    if (node && ownsAll(org, user, node)) erase(org, node);
  }
}
