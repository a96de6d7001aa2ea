import type { FastifyInstance } from 'fastify';

import { type JoinMeetRoom, type MeetJoinResult, memberName, type SessionUser } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';

import { fromNow, now } from '../core/clock';
import { refuse } from '../core/refusals';
import { findPerson, isSessionOpen, onSessionEnd } from '../core/session';
import type { Org, Store } from '../core/store';
import { offerClientScript } from '../media/clientScript';
import { media } from '../media/media';
import type { Hear } from '../media/service';
import { type Ticket, takeKeptSecret, ticketToken } from '../media/tickets';
import { attendances, leftBehind, peopleIn } from './attendance';
import { isInGroup } from './groups';
import { awaitPeople, filmsAreSaved, stopRecording } from './recordings';
import { findRoom, isHost, roleIn, rooms, type StoredRoom, saveRoom } from './rooms';
import { showRoom } from './view';

const othersIn = (org: Org, { id }: StoredRoom, userId: string) =>
  peopleIn(org, id).filter((person) => person.userId !== userId);

const isFull = ({ policy }: StoredRoom, others: object[]) => others.length >= policy.maxParticipants;

/**
 * Whether somebody may enter. A waiting room holds people until a host is in, if one still works here. From then on
 * everybody may.
 */
function admission(org: Org, room: StoredRoom, userId: string): MeetJoinResult['status'] {
  const { endedAt, policy, admitted } = room;
  if (endedAt) return 'denied';
  if (isHost(room, userId)) return 'joined';
  if (policy.locked || admitted[userId] === false) return 'denied';
  const others = othersIn(org, room, userId);
  if (isFull(room, others)) refuse(409, 'This meeting is full.');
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

/** How long somebody who has lost their connection finds back into a meeting that was locked meanwhile. */
const BACK = 2 * MINUTE;

function wasJustIn(org: Org, { id: roomId }: StoredRoom, userId: string) {
  const since = fromNow(-BACK).toISOString();
  return attendances(org)
    .where({ roomId, userId })
    .some(({ leftAt }) => !leftAt || leftAt > since);
}

/** Whether a ticket still holds: it is as good as what it was given for, the session, the meeting, and the place in it. */
function mayEnter(store: Store, { call, identity, sessionId }: Ticket): boolean {
  const { org, id = '' } = store.published('meet', call) ?? {};
  const room = org && rooms(org).find(id);
  if (!room || room.endedAt || room.admitted[identity] === false || !isSessionOpen(store, sessionId)) return false;
  if (call !== room.code) return isInGroup(org, call, identity);
  if (isHost(room, identity)) return true;
  // Several people may have got a ticket for the last place.
  return !isFull(room, othersIn(org, room, identity)) && (!room.policy.locked || wasJustIn(org, room, identity));
}

/** Who is in which call, by their connections. */
const present = new Map<string, Ticket>();

function endCallsOf(sessionId: string) {
  for (const one of present.values()) if (one.sessionId === sessionId) media.remove(one.call, one.identity);
}

/**
 * Writes down who comes into a call and who leaves it. A recording ends when nobody is left for a while, and at once when
 * the server stops, since nobody can go on with it.
 */
function note(store: Store, { sid, isIn, ...ticket }: Parameters<Hear>[0], isRunning: boolean) {
  const { call, identity, name } = ticket;
  const { org, id = '' } = store.published('meet', call) ?? {};
  present.delete(sid);
  if (!org) return;
  if (isIn && !mayEnter(store, ticket)) return media.remove(call, identity);
  if (isIn) present.set(sid, ticket);
  store.transaction(() => {
    const room = findRoom(org, id);
    const time = now().toISOString();
    const known = attendances(org).find(sid);
    if (!isIn && !known) return; // Nobody has let this person in.
    const { joinedAt = time } = known ?? {};
    const person = { id: sid, roomId: id, call, userId: identity, displayName: name };
    attendances(org).put({ ...person, joinedAt, leftAt: isIn ? null : time });
    const waiting = isIn && isHost(room, identity) ? [] : room.waiting;
    // Whoever enters is a member from now on. Leaving makes nobody one, such as somebody who was removed.
    const memberUserIds = isIn ? [...new Set([...room.memberUserIds, identity])] : room.memberUserIds;
    const saved = saveRoom(org, { ...room, waiting, memberUserIds });
    if (peopleIn(org, id).length > 0) return;
    if (isRunning) awaitPeople(org, id);
    else stopRecording(org, saved);
  });
}

export function openMedia(app: FastifyInstance, store: Store) {
  let isRunning = false;
  const hear: Hear = (passage) => {
    try {
      note(store, passage, isRunning);
    } catch (failure) {
      console.error(failure); // On a full disk attendance can't be kept, but people can still talk.
    }
  };
  for (const { id: sid, userId: identity, displayName: name, call } of leftBehind(store))
    hear({ sid, identity, name, call, sessionId: '', isIn: false });
  isRunning = true;
  app.addHook('preClose', async () => {
    isRunning = false;
  });
  offerClientScript(app);
  app.addHook('onClose', onSessionEnd(endCallsOf));
  app.addHook('onClose', async () => void (await filmsAreSaved()));
  takeKeptSecret(store);
  media.open(app, hear, (ticket) => mayEnter(store, ticket));
}
