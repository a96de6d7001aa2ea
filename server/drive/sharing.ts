/*
 * Keeps who may open a node: the grants stored on it and its public link. Changes made by a person
 * go through `reach` with the role "editor", which yields the node and its path from the top
 * folder down. Grants count downwards, so lists of access are gathered from the whole path, while
 * changes touch the node itself. A link lives in two places, the published token that visitors are
 * looked up by and the `linkToken` on the node, and both have to be set and cleared together.
 */
import type { output } from 'zod';

import {
  type DrivePublicLink,
  type DriveShare,
  memberName,
  type SessionUser,
  SHARE_ROLES,
  type shareSchema,
} from '@/shared';

import { checkSeen } from '../core/newest';
import { ownAddress } from '../core/ownAddress';
import { ownerName } from '../core/people';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import { findPerson, users } from '../core/session';
import type { Org } from '../core/store';
import { newToken } from '../core/tokens';
import { holderOf, mayOpen, owns, type Path, reach } from './access';
import { nodes, type StoredNode } from './nodes';

type Grant = StoredNode['grants'][number];

function labelOf(org: Org, principal: string) {
  // The capturing group keeps everything after the first colon together: "role:a:b" gives "role"
  // and "a:b", where a plain split would lose the "b". "org" has no colon and leaves the key
  // empty.
  const [kind, key = ''] = principal.split(/:(.*)/s);
  if (kind === 'org') return 'Everyone in the organization';
  return kind === 'role' ? `Everyone with the role “${key}”` : ownerName(org, key);
}

const byRole = (a: Grant, b: Grant) => SHARE_ROLES.indexOf(a.role) - SHARE_ROLES.indexOf(b.role);

/**
 * Everybody's access, that to the folders above included: of several roles, a person has the strongest. Whose Drive it
 * lies in needs none, though it may have been shared with them before it came there.
 */
function accessList(org: Org, path: Path): DriveShare[] {
  const holder = `user:${holderOf(path)}`;
  const grants = path.flatMap((step) => step.grants).filter(({ principal }) => principal !== holder);
  // A Map keeps the last entry for a key, so sorting by rank lets the strongest role win: of two
  // grants to one person with ranks 0 and 1, the one with 1 stays. This needs `SHARE_ROLES` to run
  // from the weakest to the strongest.
  const strongest = new Map(grants.toSorted(byRole).map((grant) => [grant.principal, grant]));
  return [...strongest.values()].map((grant) => ({ ...grant, label: labelOf(org, grant.principal) }));
}

export const listShares = (org: Org, user: SessionUser, id: string) => accessList(org, reach(org, user, id).path);

/**
 * Stores the grants together with `isGranted`, by which `forgetGrants` and the view search; if the
 * two drifted apart, shared nodes would be missed. The path still ends in the old node, so the
 * changed one takes its place before the list is built.
 */
function setGrants(org: Org, { node, path }: ReturnType<typeof reach>, grants: Grant[]) {
  const changed = nodes(org).put({ ...node, grants, isGranted: grants.length > 0 });
  return accessList(org, [...path.slice(0, -1), changed]);
}

const without = ({ grants }: StoredNode, principal: string) => grants.filter((grant) => grant.principal !== principal);

/**
 * Turns the input into the key under which a grant is stored: "org", "role:" with its key, or
 * "user:" with an id. A person is looked up by address within this organization, and whoever owns
 * the node already is refused.
 */
function principalOf(org: Org, path: Path, { type, email = '', roleKey }: output<typeof shareSchema>) {
  if (type === 'org') return 'org';
  if (type === 'role') return `role:${roleKey}`;
  const [person] = users(org).where({ email });
  if (!person) return refuse(400, `Nobody in your organization has the address ${email}.`);
  return owns(path, person) ? refuse(400, `${memberName(person)} owns this already.`) : `user:${person.id}`;
}

export function shareNode(org: Org, user: SessionUser, id: string, input: output<typeof shareSchema>) {
  const reached = reach(org, user, id, 'editor');
  const principal = principalOf(org, reached.path, input);
  // The former grant of the same principal goes first, so sharing again changes the role and adds
  // no duplicate.
  return setGrants(org, reached, [...without(reached.node, principal), { principal, role: input.role }]);
}

export function unshareNode(org: Org, user: SessionUser, id: string, principal: string) {
  const reached = reach(org, user, id, 'editor');
  const grants = without(reached.node, principal);
  const isOwn = grants.length < reached.node.grants.length;
  // Finds the topmost step with this grant. It matters only if the node has none itself; if
  // neither it nor a folder has one, the list comes back unchanged without a refusal.
  const folder = reached.path.find((step) => step.grants.some((grant) => grant.principal === principal));
  if (!isOwn && folder) {
    // The path down to that folder decides whether its name may be told to this person.
    const above = reached.path.slice(0, reached.path.indexOf(folder) + 1);
    refuse(
      400,
      mayOpen(above, user)
        ? `This access comes with the folder “${folder.name}”. Remove it there.`
        : 'This access comes with a folder that you cannot open. Ask its owner.',
    );
  }
  return setGrants(org, reached, grants);
}

/** Takes people who have gone, or who need no access any more, off the lists of those with access. */
export function forgetGrants(org: Org, hasGone: (userId: string, node: StoredNode) => boolean) {
  // Grants to roles and to the whole organization stay. "user:" has five characters, so `slice(5)`
  // leaves the bare id for `hasGone`.
  for (const node of nodes(org).where({ isGranted: true })) {
    const grants = node.grants.filter(
      ({ principal }) => !(principal.startsWith('user:') && hasGone(principal.slice(5), node)),
    );
    if (grants.length < node.grants.length) nodes(org).put({ ...node, grants, isGranted: grants.length > 0 });
  }
}

const addressOf = (org: Org, token: string) => `${ownAddress(org)}/drive/${token}`;

/** Who has made the public link. It outlives their access, so the others are told whose it is. */
function makerOf(org: Org, user: SessionUser, path: Path): DrivePublicLink['madeBy'] {
  const { linkMadeBy: id, linkMaker } = path.at(-1) ?? {};
  if (!id || id === user.id) return undefined;
  const maker = findPerson(org, id);
  return { name: ownerName(org, id, linkMaker), hasAccess: maker !== undefined && mayOpen(path, maker) };
}

export function getPublicLink(org: Org, user: SessionUser, id: string): DrivePublicLink | null {
  const { node, path } = reach(org, user, id);
  if (!node.linkToken) return null;
  const holder = holderOf(path) ?? '';
  // Set when the person in whose Drive the node lies is no longer found. `reachByLink` refuses
  // visitors in that case, although the token is still there.
  const restsWith = findPerson(org, holder) ? undefined : ownerName(org, holder);
  return { url: addressOf(org, node.linkToken), madeBy: makerOf(org, user, path), restsWith };
}

export function createPublicLink(org: Org, user: SessionUser, id: string) {
  checkPermission(org, user, 'drive.links');
  const { node } = reach(org, user, id, 'editor');
  // An existing token is kept, so addresses that have been sent go on working and the first maker
  // stays on record.
  if (!node.linkToken) {
    const linkToken = newToken();
    org.publish('drive', linkToken, id);
    nodes(org).put({ ...node, linkToken, linkMadeBy: user.id, linkMaker: memberName(user) });
  }
  // Reads the node afresh, since `node` still lacks the new token.
  return getPublicLink(org, user, id);
}

/**
 * Writes the whole node back, so callers must pass its present state, or newer changes to it are
 * lost.
 */
export function closeLink(org: Org, node: StoredNode) {
  if (node.linkToken) org.withdraw('drive', node.linkToken);
  nodes(org).put({ ...node, linkToken: null });
}

export function revokePublicLink(org: Org, user: SessionUser, id: string, step: object) {
  const { node } = reach(org, user, id, 'editor');
  // The address that the person saw is compared with the present one, so that a newer link is not
  // turned off by mistake. Without a link there is nothing to compare, and closing changes
  // nothing.
  if (node.linkToken) {
    const refusal = 'This link has been replaced by another one meanwhile. Look at it again, then turn it off.';
    checkSeen({ url: addressOf(org, node.linkToken) }, step, refusal);
  }
  closeLink(org, node);
}
