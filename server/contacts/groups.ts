import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { ContactGroup, createGroupSchema, SessionUser, updateGroupSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import type { Org } from '../core/store';

/** A group is for whoever made it. Groups of older versions name nobody, and stay everybody's. */
type StoredGroup = ContactGroup & { ownerId?: string };

const groups = (org: Org) => org.records<StoredGroup>('contact-group');

const isOf =
  ({ id }: SessionUser) =>
  ({ ownerId = id }: StoredGroup) =>
    ownerId === id;

const stored = (org: Org, user: SessionUser, id: string) =>
  groups(org).need(id, 'This group no longer exists.', isOf(user));

const viewGroup = ({ ownerId, ...group }: StoredGroup): ContactGroup => ({ color: null, ...group });

/** People stand in a group in the order in which they were picked, each once; who is not in the book stays out. */
const membersOf = (org: Org, ids: string[]) =>
  [...new Set(ids)].filter((id) => org.records('contact').find(id) !== undefined);

export const listGroups = (org: Org, user: SessionUser) => groups(org).all().filter(isOf(user)).map(viewGroup);

export const createGroup = (
  org: Org,
  { id: ownerId }: SessionUser,
  { memberIds, ...about }: output<typeof createGroupSchema>,
) => viewGroup(groups(org).put({ ...about, id: randomUUID(), ownerId, memberIds: membersOf(org, memberIds) }));

export function updateGroup(org: Org, user: SessionUser, id: string, changes: output<typeof updateGroupSchema>) {
  const before = stored(org, user, id);
  return viewGroup(groups(org).put({ ...before, ...onNewest(before, changes) }));
}

export function deleteGroup(org: Org, user: SessionUser, id: string, step: object) {
  checkSeen(stored(org, user, id), step);
  groups(org).remove(id);
}

export function addToGroup(org: Org, user: SessionUser, id: string, contactIds: string[]) {
  const group = stored(org, user, id);
  return viewGroup(groups(org).put({ ...group, memberIds: membersOf(org, [...group.memberIds, ...contactIds]) }));
}

const withoutMembers = (org: Org, group: StoredGroup, contactIds: string[]) =>
  viewGroup(groups(org).put({ ...group, memberIds: group.memberIds.filter((member) => !contactIds.includes(member)) }));

export const removeFromGroup = (org: Org, user: SessionUser, id: string, contactIds: string[]) =>
  withoutMembers(org, stored(org, user, id), contactIds);

/** A contact that leaves the book leaves its groups. */
export function leaveGroups(org: Org, contactId: string) {
  for (const group of groups(org).all())
    if (group.memberIds.includes(contactId)) withoutMembers(org, group, [contactId]);
}

export const removeGroupsOf = (org: Org, ownerId: string) => groups(org).removeWhere({ ownerId });
