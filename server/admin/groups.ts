import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createMailGroupSchema, MailGroup, updateMailGroupSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org, Store } from '../core/store';
import { groups, newAddress, type StoredGroup } from './addresses';

const viewMailGroup = ({ memberUserIds, ...group }: StoredGroup): MailGroup => ({
  ...group,
  memberCount: memberUserIds.length,
});

const stored = (org: Org, id: string) => groups(org).need(id, 'This email group no longer exists.');

function checkMembers(org: Org, userIds: string[]) {
  if (userIds.some((id) => !users(org).find(id))) refuse(400, 'One of these people is no longer in your organization.');
}

/** All groups, the newest first. */
export const listGroups = (org: Org) => groups(org).all().reverse().map(viewMailGroup);

export const getGroup = (org: Org, id: string) => viewMailGroup(stored(org, id));

export function createGroup(store: Store, org: Org, input: output<typeof createMailGroupSchema>): MailGroup {
  const { localPart, domainId, memberUserIds, ...about } = input;
  checkMembers(org, memberUserIds);
  const email = newAddress(store, org, localPart, domainId);
  return viewMailGroup(
    groups(org).put({ ...about, id: randomUUID(), email, enabled: true, memberUserIds: [...new Set(memberUserIds)] }),
  );
}

export function updateGroup(org: Org, id: string, input: output<typeof updateMailGroupSchema>): MailGroup {
  const before = stored(org, id);
  const changes = onNewest(before, input);
  checkMembers(org, changes.memberUserIds ?? []);
  return viewMailGroup(groups(org).put({ ...before, ...changes }));
}

export function deleteGroup(org: Org, id: string, step: object) {
  checkSeen(getGroup(org, id), step);
  groups(org).remove(id);
}
