import { type JoinMeetRoom, type MeetJoinResult, memberName, type SessionUser } from '@/shared';

import { refuse } from '../core/refusals';
import { findPerson } from '../core/session';
import type { Org } from '../core/store';
import { media } from '../media/media';
import { ticketToken } from '../media/tickets';
import { peopleIn } from './attendance';
import { findRoom, isHost, roleIn, type StoredRoom, saveRoom } from './rooms';
import { showRoom } from './view';

/** A waiting room holds people until a host is in, if one still works here. From then on everybody may enter. */
function admission(org: Org, room: StoredRoom, userId: string): MeetJoinResult['status'] {
  const { endedAt, policy, admitted } = room;
  if (endedAt) return 'denied';
  if (isHost(room, userId)) return 'joined';
  if (policy.locked || admitted[userId] === false) return 'denied';
  const others = peopleIn(org, room.id).filter((person) => person.userId !== userId);
  if (others.length >= policy.maxParticipants) refuse(409, 'This meeting is full.');
  const hosts = [room.hostUserId, ...room.coHostUserIds].filter((id) => findPerson(org, id));
  const isOpen =
    !policy.lobby || admitted[userId] || hosts.length === 0 || others.some((one) => isHost(room, one.userId));
  return isOpen ? 'joined' : 'waiting';
}

/** Where a person asks from, and in which session. */
export type Asking = { origin: string; sessionId: string };

/** What a person needs to enter a call of the room. */
export function callTicket(
  org: Org,
  user: SessionUser,
  room: StoredRoom,
  { call = room.code, name = memberName(user), origin, sessionId }: Asking & { call?: string; name?: string },
): MeetJoinResult {
  return {
    status: 'joined',
    role: roleIn(room, user.id),
    token: ticketToken({ call, identity: user.id, name, sessionId }),
    livekitUrl: media.address(origin),
    identity: user.id,
    roomId: room.id,
    roomName: room.title,
    code: room.code,
    room: showRoom(org, room),
  };
}

export function joinMeet(org: Org, user: SessionUser, input: JoinMeetRoom, asking: Asking): MeetJoinResult {
  const found = findRoom(org, input.room);
  const name = input.displayName || memberName(user);
  const status = admission(org, found, user.id);
  const waiting = found.waiting.filter(({ userId }) => userId !== user.id);
  if (status === 'waiting') waiting.push({ userId: user.id, displayName: name });
  const room = saveRoom(org, { ...found, waiting });
  const ticket = callTicket(org, user, room, { ...asking, name });
  if (status === 'joined') return ticket;
  return { ...ticket, status, role: status === 'waiting' ? 'waiting' : ticket.role, token: '', livekitUrl: '' };
}
