import type { MeetRoom, SessionUser } from '@/shared';

import { findEventByLink } from '../calendar/events';
import { now } from '../core/clock';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { peopleIn } from './attendance';
import { isRecorded } from './recordings';
import { rooms, type StoredRoom } from './rooms';

export const linkTo = ({ code }: StoredRoom, origin: string) => `${origin}/meet/r/${code}`;

const eventOf = (org: Org, room: StoredRoom, origin: string) => findEventByLink(org, linkTo(room, origin));

function statusOf(org: Org, { id, endedAt, scheduledStartAt }: StoredRoom): MeetRoom['status'] {
  if (endedAt) return 'ended';
  if (peopleIn(org, id).length > 0) return 'live';
  return scheduledStartAt ? 'scheduled' : 'open';
}

/** A room as people see it who reach the server at this address. */
export function showRoom(org: Org, room: StoredRoom, origin: string): MeetRoom {
  const { scheduledEndAt, policy, admitted, memberUserIds, listedUntil, endedAt, ...shown } = room;
  const host = users(org).find(room.hostUserId);
  return {
    ...shown,
    status: statusOf(org, room),
    hostName: host?.fullName ?? host?.email ?? 'Somebody who has left',
    joinPath: linkTo(room, ''),
    calendarEventId: eventOf(org, room, origin)?.id ?? null,
    recordingActive: isRecorded(org, room.id),
  };
}

const isLive = ({ status }: MeetRoom) => Number(status === 'live');
const startOf = ({ scheduledStartAt, createdAt }: MeetRoom) => scheduledStartAt ?? createdAt;

/** A person's meetings: those that are running or coming up, or those that are over, the latest first. */
export function listRooms(org: Org, { id }: SessionUser, filter: 'upcoming' | 'recent' | undefined, origin: string) {
  const isInvited = (room: StoredRoom) =>
    room.memberUserIds.includes(id) || eventOf(org, room, origin)?.attendees.some(({ userId }) => userId === id);
  const time = now().toISOString();
  const bounds = { upcoming: { from: time }, recent: { below: time, descending: true }, all: {} }[filter ?? 'all'];
  const found = rooms(org)
    .where({}, { by: 'listedUntil', ...bounds })
    .filter(isInvited)
    .map((room) => showRoom(org, room, origin));
  return filter === 'recent'
    ? found
    : found.sort((a, b) => isLive(b) - isLive(a) || startOf(a).localeCompare(startOf(b)));
}
