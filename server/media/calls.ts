import { DisconnectReason, LeaveRequest_Action, ParticipantInfo_State } from '@livekit/protocol';

import { infoOf, type Person, roomInfo, welcome } from './person';
import { type Publication, QUALITIES } from './publishing';
import { record } from './recording';
import { listenTo } from './speech';

const calls = new Map<string, Person[]>();
/** The calls that are recorded. */
const filmed = new Set<string>();

const peopleIn = (call: string) => calls.get(call) ?? [];
const othersThan = (person: Person) => peopleIn(person.call).filter((other) => other !== person);

export function tellOthers(person: Person, state?: ParticipantInfo_State) {
  const participants = [infoOf(person, state)];
  for (const { say } of othersThan(person)) say({ case: 'update', value: { participants } });
}

/** Lets a person into their call. On another device the same person takes the place of the first. */
export function enter(person: Person) {
  for (const other of peopleIn(person.call))
    if (other.identity === person.identity) dismiss(other, DisconnectReason.DUPLICATE_IDENTITY);
  const others = peopleIn(person.call);
  calls.set(person.call, [...others, person]);
  welcome(person, others, filmed.has(person.call));
  tellOthers(person);
  for (const { sid, publications } of others)
    for (const publication of publications) person.toThem.add(publication, sid);
}

/** Passes on what somebody has begun to send, unless they have left meanwhile. */
export function publish(person: Person, publication: Publication) {
  if (!peopleIn(person.call).includes(person)) return;
  const { info, track, hasSizes } = publication;
  person.publications.push(publication);
  tellOthers(person);
  for (const { toThem } of othersThan(person)) toThem.add(publication, person.sid);
  if (hasSizes) {
    const value = { trackSid: info.sid, subscribedCodecs: [{ codec: 'vp8', qualities: QUALITIES }] };
    // The client knows its own track by this name only then.
    setTimeout(() => person.say({ case: 'subscribedQualityUpdate', value }), 1000);
  }
  if (track.kind === 'audio')
    listenTo(track, (active) => {
      person.spokeAt = Date.now();
      const speakers = [{ sid: person.sid, active, level: Number(active) }];
      for (const { say } of peopleIn(person.call)) say({ case: 'speakersChanged', value: { speakers } });
    });
}

export function leave(person: Person) {
  const others = othersThan(person);
  if (others.length === peopleIn(person.call).length) return;
  tellOthers(person, ParticipantInfo_State.DISCONNECTED);
  for (const { toThem } of others) for (const publication of person.publications) toThem.remove(publication);
  if (others.length > 0) calls.set(person.call, others);
  else calls.delete(person.call);
  person.close();
}

function dismiss(person: Person, reason: DisconnectReason) {
  person.say({ case: 'leave', value: { reason, action: LeaveRequest_Action.DISCONNECT } });
  leave(person);
}

export function mute(call: string, isMeant: (identity: string) => boolean) {
  for (const { identity, say, publications } of peopleIn(call))
    for (const { info, track } of publications)
      if (track.kind === 'audio' && isMeant(identity)) say({ case: 'mute', value: { sid: info.sid, muted: true } });
}

export function remove(call: string, identity: string) {
  for (const person of peopleIn(call))
    if (person.identity === identity) dismiss(person, DisconnectReason.PARTICIPANT_REMOVED);
}

export function end(call: string) {
  for (const person of peopleIn(call)) dismiss(person, DisconnectReason.ROOM_DELETED);
}

/** Films a call, whose people are told when that begins and ends. */
export async function recordCall(call: string, path: string) {
  const tell = () => {
    const room = roomInfo(call, filmed.has(call));
    for (const { say } of peopleIn(call)) say({ case: 'roomUpdate', value: { room } });
  };
  const stop = await record(path, () => [...peopleIn(call)]);
  filmed.add(call);
  tell();
  return () => {
    filmed.delete(call);
    tell();
    return stop();
  };
}
