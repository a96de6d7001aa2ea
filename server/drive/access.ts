import { type SessionUser, SHARE_ROLES } from '@/shared';

import { refusalsFor } from '../core/permissions';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { nodes, type StoredNode } from './nodes';

/** The folders that lead down from the top of somebody's Drive to a file or folder, which comes last. */
export type Path = StoredNode[];

/** Gives the paths of files and folders. */
export function pathsIn(org: Org) {
  const above = remember((folderId): Path => {
    const folder = nodes(org).find(folderId);
    return folder ? [...above(folder.parentId), folder] : [];
  });
  return (node: StoredNode): Path => [...above(node.parentId), node];
}

export const pathTo = (org: Org, node: StoredNode) => pathsIn(org)(node);

/** The rights, from the weakest on. Each includes those before it. */
const RIGHTS = [...SHARE_ROLES, 'owner'] as const;
export type Right = (typeof RIGHTS)[number];

/** Strangers, who have no id, belong to no organisation. */
const principalsOf = ({ id, roles }: SessionUser) =>
  id ? ['org', `user:${id}`, ...roles.map((role) => `role:${role}`)] : [];

/** Whose Drive holds the path. */
export const holderOf = (path: Path) => path[0]?.parentId;

/** Whether somebody has made this in another person's Drive. It is theirs for as long as they may open the folder above it. */
const madeHere = (path: Path, user: SessionUser): boolean =>
  path.length > 1 && path.at(-1)?.ownerId === user.id && has('viewer', path.slice(0, -1), user);

/** Whether somebody has a right. Folders pass on what they grant, and whose Drive it is may do everything. */
function has(right: Right, path: Path, user: SessionUser): boolean {
  if (holderOf(path) === user.id || madeHere(path, user)) return true;
  const theirs = principalsOf(user);
  const needed = RIGHTS.indexOf(right);
  return path.some(({ grants }) =>
    grants.some(({ principal, role }) => theirs.includes(principal) && RIGHTS.indexOf(role) >= needed),
  );
}

export const mayOpen = (path: Path, user: SessionUser) => has('viewer', path, user);
export const mayChange = (path: Path, user: SessionUser) => has('editor', path, user);
export const owns = (path: Path, user: SessionUser) => has('owner', path, user);

/** Whether strangers with a link can open it. */
export const isPublic = (path: Path) => path.some(({ linkToken }) => linkToken);

/** Refuses to put before strangers what they could not open where it was, for somebody whose role does not allow that. */
export function checkPublishing(org: Org, user: SessionUser, to: Path, from: Path = []) {
  const open = to.find(({ linkToken }) => linkToken);
  const refusal = refusalsFor(org, user)['drive.links'];
  if (open && refusal && !isPublic(from))
    refuse(403, `Anyone with the link to “${open.name}” could open this. ${refusal}`);
}

export const isTrashed = (path: Path) => path.some(({ trashedAt }) => trashedAt);

/**
 * Whether something that was thrown away is in somebody's trash. What they have thrown away in a colleague's Drive lies
 * in both their trashes, unless the colleague has thrown away its folder as well.
 */
export const isInTrashOf = (path: Path, user: SessionUser) =>
  owns(path, user) || path.every(({ trashedAt, trashedBy }) => !trashedAt || trashedBy === user.id);

/** A file or folder for somebody who has the right to it. */
export function reach(org: Org, user: SessionUser, id: string, right: Right = 'viewer') {
  const node = nodes(org).find(id);
  const path = node ? pathTo(org, node) : [];
  const isGone = isTrashed(path) && !isInTrashOf(path, user);
  if (!node || isGone || !mayOpen(path, user)) return refuse(404, 'This file or folder no longer exists.');
  if (has(right, path, user)) return { node, path };
  return refuse(
    403,
    right === 'owner'
      ? `Only the owner of “${node.name}” can do this.`
      : `You can open “${node.name}”, but not change it.`,
  );
}

/** Whether somebody owns all that is in a folder: others may have put things into it. */
export function ownsAll(org: Org, user: SessionUser, node: StoredNode): boolean {
  const inside = nodes(org).where({ parentId: node.id });
  return owns(pathTo(org, node), user) && inside.every((child) => ownsAll(org, user, child));
}

/** A file or folder that its owner may take away for good, with whatever is in it. */
export function reachWhole(org: Org, user: SessionUser, id: string) {
  const reached = reach(org, user, id, 'owner');
  if (!ownsAll(org, user, reached.node)) refuse(403, `“${reached.node.name}” holds what belongs to others.`);
  return reached;
}

/** A folder that somebody may put things into, or only look into. Without an id it is the top of their own Drive. */
export function reachFolder(org: Org, user: SessionUser, id: string | null | undefined, right: Right = 'editor') {
  if (!id) return { id: user.id, path: [] };
  const { node, path } = reach(org, user, id, right);
  if (node.kind !== 'folder') return refuse(400, `“${node.name}” is no folder.`);
  return isTrashed(path) ? refuse(404, `“${node.name}” is in the trash.`) : { id, path };
}
