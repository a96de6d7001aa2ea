import type { MeetRoom, SessionUser } from '@/shared';

import { findEventByMeeting } from '../calendar/events';
import { now } from '../core/clock';
import { ownAddress } from '../core/ownAddress';
import { ownerName } from '../core/people';
import type { Org } from '../core/store';
import { peopleIn } from './attendance';
import { isRecorded } from './recordings';
import { rooms, type StoredRoom } from './rooms';

const pathTo = ({ code }: StoredRoom) => `/meet/r/${code}`;
export const linkTo = (org: Org, room: StoredRoom) => ownAddress(org) + pathTo(room);

/** The event whose link leads here, by whichever address its people reach the server. */
const eventOf = (org: Org, { code }: StoredRoom) => findEventByMeeting(org, code);

export const isInvited = (org: Org, room: StoredRoom, userId: string) =>
  room.memberUserIds.includes(userId) ||
  Boolean(eventOf(org, room)?.attendees.some((attendee) => attendee.userId === userId));

function statusOf(org: Org, { id, endedAt, scheduledStartAt }: StoredRoom): MeetRoom['status'] {
  if (endedAt) return 'ended';
  if (peopleIn(org, id).length > 0) return 'live';
  return scheduledStartAt ? 'scheduled' : 'open';
}

/** A room as people see it. */
export function showRoom(org: Org, room: StoredRoom): MeetRoom {
  const { scheduledEndAt, policy, admitted, memberUserIds, listedUntil, endedAt, ...shown } = room;
  return {
    ...shown,
    status: statusOf(org, room),
    hostName: ownerName(org, room.hostUserId),
    joinPath: pathTo(room),
    calendarEventId: eventOf(org, room)?.id ?? null,
    recordingActive: isRecorded(org, room.id),
  };
}

/** What runs comes first, then what is planned. What is over, or was left by those who opened it, hides neither. */
const ORDER: MeetRoom['status'][] = ['live', 'scheduled', 'open', 'ended'];
function rank({ status }: MeetRoom, { scheduledEndAt }: StoredRoom) {
  const isOver = scheduledEndAt !== null && scheduledEndAt < now().toISOString();
  return ORDER.indexOf(status === 'scheduled' && isOver ? 'open' : status);
}
const startOf = ({ scheduledStartAt, createdAt }: MeetRoom) => scheduledStartAt ?? createdAt;

/** A person's meetings: those that are running or coming up, or those that are over, the latest first. */
export function listRooms(org: Org, { id }: SessionUser, filter?: 'upcoming' | 'recent') {
  const time = now().toISOString();
  const bounds = { upcoming: { from: time }, recent: { below: time, descending: true }, all: {} }[filter ?? 'all'];
  const found = rooms(org)
    .where({}, { by: 'listedUntil', ...bounds })
    .filter((room) => isInvited(org, room, id))
    .map((stored) => {
      const room = showRoom(org, stored);
      return { room, rank: rank(room, stored) };
    });
  if (filter !== 'recent') found.sort((a, b) => a.rank - b.rank || startOf(a.room).localeCompare(startOf(b.room)));
  return found.map(({ room }) => room);
}
