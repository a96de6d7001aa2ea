import type { MeetRoom, SessionUser } from '@/shared';

import { now } from '../core/clock';
import { ownAddress } from '../core/ownAddress';
import { ownerName } from '../core/people';
import type { Org } from '../core/store';
import { idAsWord } from '../core/words';
import { peopleIn } from './attendance';
import { isRecorded } from './recordings';
import { eventOf, isInvited, rooms, type StoredRoom, WHILE_IT_RUNS } from './rooms';

const pathTo = ({ code }: StoredRoom) => `/meet/r/${code}`;
export const linkTo = (org: Org, room: StoredRoom) => ownAddress(org) + pathTo(room);

function statusOf(org: Org, { id, endedAt, scheduledStartAt }: StoredRoom): MeetRoom['status'] {
  if (endedAt) return 'ended';
  if (peopleIn(org, id).length > 0) return 'live';
  return scheduledStartAt ? 'scheduled' : 'open';
}

/** A room as people see it. Its event is named to those who have it in their calendars: to everybody, or to one reader. */
export function showRoom(org: Org, room: StoredRoom, reader?: string): MeetRoom {
  const event = eventOf(org, room);
  const hasEvent =
    event?.status !== 'cancelled' && (!reader || event?.attendees.some(({ userId }) => userId === reader));
  const { scheduledEndAt, policy, admitted, memberUserIds, listedUntil, ...shown } = room;
  return {
    ...shown,
    status: statusOf(org, room),
    hostName: ownerName(org, room.hostUserId),
    joinPath: pathTo(room),
    calendarEventId: (hasEvent && event?.id) || null,
    recordingActive: isRecorded(org, room.id),
  };
}

/**
 * The order of the lists: what runs comes first, then what is planned. What is over, or was left by those who opened
 * it, hides neither.
 */
const ORDER: MeetRoom['status'][] = ['live', 'scheduled', 'open', 'ended'];
function rank({ status }: MeetRoom, { scheduledEndAt }: StoredRoom) {
  const isOver = scheduledEndAt !== null && scheduledEndAt < now().toISOString();
  return ORDER.indexOf(status === 'scheduled' && isOver ? 'open' : status);
}
const startOf = ({ scheduledStartAt, createdAt }: MeetRoom) => scheduledStartAt ?? createdAt;

const LATEST = { descending: true, limit: 100 } as const;
/** How many planned meetings are read, each with its event. Nobody plans more. */
const NEXT = 500;

/** A person's meetings: those that are running or coming up, or the last ones that are over, the latest first. */
export function listRooms(org: Org, { id }: SessionUser, filter?: 'upcoming' | 'recent') {
  const time = now().toISOString();
  const parts = {
    upcoming: [{ from: WHILE_IT_RUNS }, { from: time, below: WHILE_IT_RUNS, limit: NEXT }],
    recent: [{ below: time, ...LATEST }],
    all: [LATEST],
  }[filter ?? 'all'];
  const found = parts
    .flatMap((bounds) => rooms(org).where({}, { by: 'listedUntil', words: idAsWord(id), ...bounds }))
    .filter((room) => isInvited(org, room, id))
    .map((stored) => {
      const room = showRoom(org, stored, id);
      return { room, rank: rank(room, stored) };
    });
  if (filter !== 'recent') found.sort((a, b) => a.rank - b.rank || startOf(a.room).localeCompare(startOf(b.room)));
  return found.map(({ room }) => room);
}
