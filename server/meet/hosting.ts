import type { HostAction, SessionUser } from '@/shared';

import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { media } from '../media/media';
import { closeBreakouts, leaveBreakouts } from './breakouts';
import { startRecording, stopRecording } from './recordings';
import { eventOf, hostedRoom, type StoredRoom, saveRoom } from './rooms';

type Action = HostAction['action'];

/** What an action changes in the room's record. */
const CHANGES: { [Name in Action]?: (room: StoredRoom, userId: string, org: Org) => Partial<StoredRoom> } = {
  lock: ({ policy }) => ({ policy: { ...policy, locked: true } }),
  unlock: ({ policy }) => ({ policy: { ...policy, locked: false } }),
  admit: ({ admitted }, userId) => ({ admitted: { ...admitted, [userId]: true } }),
  deny: ({ admitted }, userId) => ({ admitted: { ...admitted, [userId]: false } }),
  remove: ({ admitted, coHostUserIds, memberUserIds }, userId) => ({
    admitted: { ...admitted, [userId]: false },
    coHostUserIds: coHostUserIds.filter((id) => id !== userId),
    memberUserIds: memberUserIds.filter((id) => id !== userId),
  }),
  promote_cohost: ({ coHostUserIds }, userId) => ({ coHostUserIds: [...new Set([...coHostUserIds, userId])] }),
  demote_cohost: ({ coHostUserIds }, userId) => ({ coHostUserIds: coHostUserIds.filter((id) => id !== userId) }),
  // A call that ends before its time was a rehearsal: at the planned hour everybody is let in, unless no event leads here.
  end: (room, _, org) => {
    const time = now().toISOString();
    const isRehearsal = room.scheduledStartAt && room.scheduledStartAt > time && eventOf(org, room);
    return { endedAt: room.endedAt ?? (isRehearsal ? null : time), waiting: [] };
  },
};

/** What an action does to the call. A mute for all spares the host. */
const ORDERS: { [Name in Action]?: (call: string, userId: string, hostId: string) => void } = {
  mute: (call, userId) => media.mute(call, (identity) => identity === userId),
  mute_all: (call, _, hostId) => media.mute(call, (identity) => identity !== hostId),
  remove: media.remove,
  end: (call) => media.end(call),
};

export function actAsHost(org: Org, user: SessionUser, id: string, { action, targetUserId = '' }: HostAction) {
  const room = hostedRoom(org, user, id);
  if (['deny', 'remove'].includes(action) && targetUserId === room.hostUserId)
    refuse(403, 'Nobody can keep the host out of their own meeting.');
  if (action === 'start_recording') startRecording(org, user, room);
  if (action === 'stop_recording' || action === 'end') stopRecording(org, room);
  if (action === 'end') closeBreakouts(org, user, id);
  if (action === 'remove') leaveBreakouts(org, room, targetUserId);
  org.afterwards(() => ORDERS[action]?.(room.code, targetUserId, user.id));
  const changed = { ...room, ...CHANGES[action]?.(room, targetUserId, org) };
  return saveRoom(org, { ...changed, waiting: changed.waiting.filter(({ userId }) => userId !== targetUserId) });
}
