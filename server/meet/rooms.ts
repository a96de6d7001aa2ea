import { randomInt, randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createMeetRoomSchema,
  DEFAULT_MEET_POLICY,
  isAdminUser,
  type MeetPolicy,
  type MeetRoom,
  memberName,
  type SessionUser,
  type updateMeetRoomSchema,
} from '@/shared';
import { HOUR } from '@/shared/basics/durations';

import { findEventByMeeting, heirOf, onEvent, type StoredEvent } from '../calendar/events';
import { titleForAll } from '../calendar/invitations';
import { instant, now } from '../core/clock';
import { onNewest } from '../core/newest';
import { type Drawers, registerTexts } from '../core/records';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { idAsWord } from '../core/words';
import { peopleIn } from './attendance';
import { meetSettings } from './settings';

type Kept = 'id' | 'code' | 'title' | 'hostUserId' | 'scheduledStartAt' | 'createdAt' | 'waiting';
export type StoredRoom = Pick<MeetRoom, Kept> & {
  coHostUserIds: string[];
  scheduledEndAt: string | null;
  policy: MeetPolicy;
  /** The people whom a host has let in from the waiting room (true), or turned away (false). */
  admitted: Record<string, boolean>;
  /** The host, who was asked into the room, and who has been in. Guests of its event see the room without being members. */
  memberUserIds: string[];
  /** Until when the room is listed as coming up while nobody is in. Its link works until a host ends it. */
  listedUntil: string;
  endedAt: string | null;
};

export const rooms = (org: Org) => org.records<StoredRoom>('meet-room');

/** The event whose link leads here, by whichever address its people reach the server. */
export const eventOf = (org: Drawers, { code }: StoredRoom) => findEventByMeeting(org, code);

/** Who sees a room in their lists. */
const invitedTo = (org: Drawers, room: StoredRoom) => [
  ...room.memberUserIds,
  ...(eventOf(org, room)?.attendees ?? []).flatMap(({ userId }) => userId ?? []),
];
registerTexts<StoredRoom>('meet-room', (room, org) => invitedTo(org, room).map(idAsWord).join(' '));

export const isInvited = (org: Org, room: StoredRoom, userId: string) => invitedTo(org, room).includes(userId);

const planned = (time?: string | null) => (time ? instant(time) : null);

const letters = (count: number) =>
  Array.from({ length: count }, () => String.fromCharCode(97 + randomInt(26))).join('');

/** A time after all others, for a room that is running. */
export const WHILE_IT_RUNS = '9999';

/** A room stays listed for an hour after its planned end, or after anything last happened in it. */
function listedUntil(org: Org, { id, endedAt, createdAt, scheduledStartAt, scheduledEndAt }: StoredRoom) {
  if (endedAt) return createdAt;
  if (peopleIn(org, id).length > 0) return WHILE_IT_RUNS;
  const over = Date.parse(scheduledEndAt ?? scheduledStartAt ?? createdAt);
  return new Date(Math.max(over, now().getTime()) + HOUR).toISOString();
}

export const saveRoom = (org: Org, room: StoredRoom): StoredRoom =>
  rooms(org).put({ ...room, listedUntil: listedUntil(org, room) });

export function checkMayOpen(org: Org, { roles }: SessionUser) {
  if (meetSettings(org).whoCanCreate === 'admins' && !isAdminUser(roles))
    refuse(403, 'Only administrators start meetings.');
}

export function openRoom(org: Org, host: SessionUser, input: output<typeof createMeetRoomSchema>): StoredRoom {
  const settings = meetSettings(org);
  const room = saveRoom(org, {
    id: randomUUID(),
    code: [letters(3), letters(4), letters(3)].join('-'),
    title: input.title || `Meeting with ${memberName(host)}`,
    hostUserId: host.id,
    coHostUserIds: [],
    memberUserIds: [host.id],
    scheduledStartAt: planned(input.scheduledStartAt),
    scheduledEndAt: planned(input.scheduledEndAt),
    createdAt: now().toISOString(),
    waiting: [],
    admitted: {},
    policy: {
      ...DEFAULT_MEET_POLICY,
      lobby: settings.defaultLobby,
      recordingEnabled: settings.defaultRecordingEnabled,
      captionsEnabled: settings.captionsEnabled,
      maxParticipants: settings.maxParticipantsDefault,
      ...input.policy,
    },
    listedUntil: '',
    endedAt: null,
  });
  org.publish('meet', room.code, room.id);
  return room;
}

/** The room with this id or code. People type codes with capitals, too. */
export const findRoom = (org: Org, idOrCode: string): StoredRoom =>
  rooms(org).find(idOrCode) ??
  rooms(org).where({ code: idOrCode.toLowerCase() })[0] ??
  refuse(404, 'There is no meeting with this code. Check it, or ask the host for the link.');

export function roleIn({ hostUserId, coHostUserIds }: StoredRoom, userId: string): 'host' | 'cohost' | 'participant' {
  if (userId === hostUserId) return 'host';
  return coHostUserIds.includes(userId) ? 'cohost' : 'participant';
}

export const isHost = (room: StoredRoom, userId: string) => roleIn(room, userId) !== 'participant';

export function hostedRoom(org: Org, user: SessionUser, id: string): StoredRoom {
  const room = findRoom(org, id);
  return isHost(room, user.id) ? room : refuse(403, 'Only the host can do this.');
}

/**
 * A planned room follows its event: to another time, under another name, and out of the lists. It opens again for a time
 * that is later than its end. Whoever is in when the event is called off goes on as in a meeting that nobody has planned.
 */
function followEvent(org: Org, event: StoredEvent, isOff: boolean) {
  const { meeting = '', organizerId, startAt, endAt } = event;
  const [room] = rooms(org).where({ code: meeting });
  if (!room) return;
  const isOver = room.endedAt && (isOff || startAt <= room.endedAt);
  // The guests of the event find the room from now on.
  if (!room.scheduledStartAt || isOver || !isHost(room, organizerId)) return void rooms(org).put(room);
  if (isOff && peopleIn(org, room.id).length > 0)
    return void saveRoom(org, { ...room, scheduledStartAt: null, scheduledEndAt: null });
  const endedAt = isOff ? now().toISOString() : null;
  const title = titleForAll(org, event);
  saveRoom(org, { ...room, title, scheduledStartAt: startAt, scheduledEndAt: endAt, endedAt });
}
onEvent(followEvent);

/** Gives the meetings of somebody who leaves to whoever gets their events, as long as they are listed. */
export function handOverRooms(org: Org, leaver: SessionUser, heir: SessionUser) {
  const left = { hostUserId: leaver.id };
  for (const room of rooms(org).where(left, { by: 'listedUntil', from: now().toISOString() })) {
    const event = eventOf(org, room);
    const host = event ? heirOf(org, event, leaver, heir) : heir;
    if (!host) continue; // A room without a host ends with its event.
    const memberUserIds = [...new Set([...room.memberUserIds, host.id])];
    rooms(org).put({ ...room, hostUserId: host.id, memberUserIds });
  }
}

export function updateRoom(org: Org, user: SessionUser, id: string, input: output<typeof updateMeetRoomSchema>) {
  const room = hostedRoom(org, user, id);
  const { policy, scheduledStartAt, scheduledEndAt, ...changes } = onNewest(room, input);
  return saveRoom(org, {
    ...room,
    ...changes,
    policy: { ...room.policy, ...policy },
    scheduledStartAt: scheduledStartAt === undefined ? room.scheduledStartAt : planned(scheduledStartAt),
    scheduledEndAt: scheduledEndAt === undefined ? room.scheduledEndAt : planned(scheduledEndAt),
  });
}
