import { randomUUID } from 'node:crypto';

import type { BreakoutCreate, BreakoutMove, MeetJoinResult, SessionUser } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';

import { fromNow } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { media } from '../media/media';
import { breakouts, callOf } from './groups';
import { type Asking, callTicket } from './joining';
import { findRoom, hostedRoom, type StoredRoom } from './rooms';

const groupsOf = (org: Org, roomId: string) => breakouts(org).where({ roomId });

export function closeBreakouts(org: Org, user: SessionUser, id: string) {
  const room = hostedRoom(org, user, id);
  for (const group of groupsOf(org, room.id)) {
    breakouts(org).remove(group.id);
    org.withdraw('meet', callOf(room, group));
    org.afterwards(() => media.end(callOf(room, group)));
  }
}

export function createBreakouts(
  org: Org,
  user: SessionUser,
  id: string,
  { count, assignments = [], durationMin }: BreakoutCreate,
) {
  closeBreakouts(org, user, id);
  const room = hostedRoom(org, user, id);
  const endsAt = durationMin ? fromNow(durationMin * MINUTE).toISOString() : null;
  return Array.from({ length: count }, (_, index) => {
    const name = `Group ${index + 1}`;
    const group = { id: randomUUID(), roomId: room.id, name, userIds: assignments[index] ?? [], endsAt };
    org.publish('meet', callOf(room, group), room.id);
    return breakouts(org).put(group);
  });
}

/** Takes somebody out of the groups, all but one, and out of their calls. */
export function leaveBreakouts(org: Org, room: StoredRoom, userId: string, keptId: string | null = null) {
  for (const group of groupsOf(org, room.id)) {
    if (group.id === keptId || !group.userIds.includes(userId)) continue;
    breakouts(org).put({ ...group, userIds: group.userIds.filter((id) => id !== userId) });
    org.afterwards(() => media.remove(callOf(room, group), userId));
  }
}

export function moveToBreakout(org: Org, user: SessionUser, id: string, { userId, breakoutRoomId }: BreakoutMove) {
  const room = hostedRoom(org, user, id);
  leaveBreakouts(org, room, userId, breakoutRoomId);
  const group = groupsOf(org, room.id).find((one) => one.id === breakoutRoomId);
  if (group) breakouts(org).put({ ...group, userIds: [...new Set([...group.userIds, userId])] });
  return groupsOf(org, room.id);
}

export function joinBreakout(org: Org, user: SessionUser, id: string, groupId: string, asking: Asking): MeetJoinResult {
  const room = findRoom(org, id);
  if (room.endedAt) refuse(410, 'This meeting has ended.');
  if (room.admitted[user.id] === false) refuse(403, 'The host has not let you into this meeting.');
  const group = groupsOf(org, room.id).find((one) => one.id === groupId) ?? refuse(404, 'This group has been closed.');
  if (!group.userIds.includes(user.id)) refuse(403, 'You are in another group.');
  return callTicket(org, user, room, { ...asking, call: callOf(room, group) });
}
