import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { ContactGroup, createGroupSchema, updateGroupSchema } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';

const groups = (org: Org) => org.records<ContactGroup>('contact-group');

const stored = (org: Org, id: string) => groups(org).need(id, 'This group no longer exists.');

/** People stand in a group in the order in which they were picked, each once; who is not in the book stays out. */
const membersOf = (org: Org, ids: string[]) =>
  [...new Set(ids)].filter((id) => org.records('contact').find(id) !== undefined);

export const listGroups = (org: Org) =>
  groups(org)
    .all()
    .map((group) => ({ color: null, ...group }));

export const createGroup = (org: Org, { memberIds, ...about }: output<typeof createGroupSchema>) =>
  groups(org).put({ color: null, ...about, id: randomUUID(), memberIds: membersOf(org, memberIds) });

export function updateGroup(org: Org, id: string, changes: output<typeof updateGroupSchema>) {
  const before = stored(org, id);
  return groups(org).put({ ...before, ...onNewest(before, changes) });
}

export const deleteGroup = (org: Org, id: string) => groups(org).remove(stored(org, id).id);

export function addToGroup(org: Org, id: string, contactIds: string[]) {
  const group = stored(org, id);
  return groups(org).put({ ...group, memberIds: membersOf(org, [...group.memberIds, ...contactIds]) });
}

export function removeFromGroup(org: Org, id: string, contactIds: string[]) {
  const group = stored(org, id);
  return groups(org).put({ ...group, memberIds: group.memberIds.filter((member) => !contactIds.includes(member)) });
}

/** A contact that leaves the book leaves its groups. */
export function leaveGroups(org: Org, contactId: string) {
  for (const { id, memberIds } of listGroups(org))
    if (memberIds.includes(contactId)) removeFromGroup(org, id, [contactId]);
}
