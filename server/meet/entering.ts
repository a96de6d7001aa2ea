import type { FastifyInstance } from 'fastify';

import { instant, now } from '../core/clock';
import { isSessionOpen, onSessionEnd } from '../core/session';
import type { Org, Store } from '../core/store';
import { offerClientScript } from '../media/clientScript';
import { media } from '../media/media';
import type { Hear } from '../media/service';
import { keepSecret, type Ticket } from '../media/tickets';
import { attendances, leftBehind, peopleIn } from './attendance';
import { isInGroup } from './breakouts';
import { filmsAreSaved, stopRecording } from './recordings';
import { findRoom, isHost, rooms, type StoredRoom, saveRoom } from './rooms';

/** Whoever loses their line finds back into a meeting that was locked meanwhile, for so long. */
const BACK = 2 * 60_000;

function wasJustIn(org: Org, { id: roomId }: StoredRoom, userId: string) {
  const since = instant(now().toISOString(), -BACK);
  return attendances(org)
    .where({ roomId, userId })
    .some(({ leftAt }) => !leftAt || leftAt > since);
}

/** A ticket is as good as what it was given for: the session, the meeting, and the place in it. */
function mayEnter(store: Store, { call, identity, sessionId }: Ticket): boolean {
  const { org, id = '' } = store.published('meet', call) ?? {};
  const room = org && rooms(org).find(id);
  if (!room || room.endedAt || room.admitted[identity] === false || !isSessionOpen(store, sessionId)) return false;
  if (call !== room.code) return isInGroup(org, call, identity);
  return !room.policy.locked || isHost(room, identity) || wasJustIn(org, room, identity);
}

/** Writes down who comes into a call and who leaves it. A recording ends when nobody is left. */
function note(store: Store, { call, identity, name, sid, isIn }: Omit<Parameters<Hear>[0], 'sessionId'>) {
  const { org, id = '' } = store.published('meet', call) ?? {};
  if (!org) return;
  store.transaction(() => {
    const room = findRoom(org, id);
    const time = now().toISOString();
    const known = attendances(org).find(sid);
    if (!isIn && !known) return; // Somebody whom nobody has let in.
    const { joinedAt = time } = known ?? {};
    const person = { id: sid, roomId: id, call, userId: identity, displayName: name };
    attendances(org).put({ ...person, joinedAt, leftAt: isIn ? null : time });
    const waiting = isIn && isHost(room, identity) ? [] : room.waiting;
    // Whoever was removed leaves, too, and does not belong here again by that.
    const memberUserIds = isIn ? [...new Set([...room.memberUserIds, identity])] : room.memberUserIds;
    const saved = saveRoom(org, { ...room, waiting, memberUserIds });
    if (peopleIn(org, id).length === 0) stopRecording(org, saved);
  });
}

export function openMedia(app: FastifyInstance, store: Store) {
  /** Who is in which call, by their lines. */
  const present = new Map<string, Ticket>();
  const hear: Hear = (passage) => {
    const { sid, call, identity, isIn } = passage;
    if (isIn && !mayEnter(store, passage)) return media.remove(call, identity);
    if (isIn) present.set(sid, passage);
    else present.delete(sid);
    note(store, passage);
  };
  const stop = onSessionEnd((sessionId) => {
    for (const one of present.values()) if (one.sessionId === sessionId) media.remove(one.call, one.identity);
  });
  for (const { id: sid, userId: identity, displayName: name, call } of leftBehind(store))
    note(store, { sid, identity, name, call, isIn: false });
  offerClientScript(app);
  app.addHook('onClose', async () => {
    stop();
    await filmsAreSaved();
  });
  keepSecret(store);
  media.open(app, hear, (ticket) => mayEnter(store, ticket));
}
