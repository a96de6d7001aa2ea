import { fingerprint } from '@/shared/basics/fingerprint';

import { Refusal, refuse } from './refusals';

type Fields = Record<string, unknown>;
/**
 * What the person had before them, as fingerprints by the names of its fields, what they send of it, and whether the
 * server has looked at that.
 */
type Origin = { prints: Map<string, string>; sent: Fields; isAsked: boolean };

/** The symbol under which a request carries its origin, as on the client: copies keep it, and JSON leaves it out. */
const ORIGIN = Symbol('origin');

function read(header: string): Origin['prints'] {
  try {
    return new Map(Object.entries(JSON.parse(header)));
  } catch {
    return refuse(400, 'The header goes-on-from names fields and their fingerprints.');
  }
}

/** What was read of a change before it lay on the newest record, and that record. */
type Reading = { body: object; early: Set<string | symbol>; newest?: object };
const readings = new WeakMap<object, Reading>();

/** Whoever asks a right or a rule of a field that colleagues may have changed has to ask it of what comes of that. */
function checkReading(names: Iterable<string | symbol>, newest: object) {
  for (const name of names)
    if (name !== 'id' && name !== ORIGIN && Object.hasOwn(newest, name))
      throw new Error(`“${String(name)}” is read of the request, and onNewest may give another value for it.`);
}

/** A change as handlers get it: what the newest record has as well is read of what `onNewest` gives, and not here. */
function guard<Body extends object>(body: Body): Body {
  const reading: Reading = { body, early: new Set() };
  const guarded = new Proxy(body, {
    get(fields, name) {
      if (reading.newest) checkReading([name], reading.newest);
      reading.early.add(name);
      return Reflect.get(fields, name);
    },
  });
  readings.set(guarded, reading);
  return guarded;
}

/** What a request has sent, whatever comes of it: to find what it is about, and never to ask whether somebody may. */
export const sentIn = <Body extends object>(change: Body) => (readings.get(change)?.body ?? change) as Body;

/** The body of a request, which carries what it goes on from, as its client says beside it. */
export function withOrigin(body: object, sent: unknown, header: string | string[] | undefined) {
  const prints = typeof header === 'string' ? read(header) : new Map();
  return guard(Object.assign(body, { [ORIGIN]: { prints, sent: Object(sent), isAsked: false } }));
}

const NOWHERE: Origin = { prints: new Map(), sent: {}, isAsked: true };
const originOf = (body: { [ORIGIN]?: Origin }) => body[ORIGIN] ?? NOWHERE;

/** A change that does not ask for the newest record would silently put back what others have made of it. */
export const isUnasked = (body: object) => !originOf(body).isAsked;

/** The fields that somebody else has changed since the person read them. */
function changedSince(now: Fields, origin: Origin) {
  origin.isAsked = true;
  const isChanged = ([name, print]: [string, string]) => Object.hasOwn(now, name) && fingerprint(now[name]) !== print;
  return [...origin.prints].filter(isChanged).map(([name]) => name);
}

/** Whether somebody has changed any of these fields since the person saw them. */
export const isOvertaken = (newest: object, step: object) => changedSince(newest as Fields, originOf(step)).length > 0;

/** Names what others have changed in the fields that a request is about, with what they hold now. */
function overtaken(now: Fields, names: string[], newest?: Fields): never {
  const changed = names.map((name) => ({ name, now: now[name] }));
  throw new Refusal(409, 'This has changed elsewhere meanwhile. Look at it again, then go on.', { changed, newest });
}

/**
 * Before a step such as "publish", and before something is deleted: nobody lets go out what they have not read, or takes
 * away what somebody else has made of it. What counts are the given fields, as far as the person has seen them. The
 * refusal names those that have changed, with what they hold now, so give none that the person may not read. A sentence
 * of its own takes the place of that.
 */
export function checkSeen(newest: object, step: object, refusal?: string) {
  const names = changedSince(newest as Fields, originOf(step));
  if (names.length === 0) return;
  if (refusal) refuse(409, refusal);
  overtaken(newest as Fields, names);
}

/**
 * Lays what somebody has changed on top of the newest record (optimistic locking): fields that they have left alone
 * stay as a colleague has made them meanwhile. Where both have changed the same one, the request is refused and brings
 * the other's version, so that the person can decide. A request that says nothing of its origin is taken as it is.
 */
export function onNewest<Body extends object>(newest: object, body: Body): Body {
  const reading = readings.get(body);
  checkReading(reading?.early ?? [], newest);
  const origin = originOf(body);
  const now = newest as Fields;
  const changes = { ...body } as Fields;
  const collisions: Fields = {};
  // A field that the rule has not let in is not part of this request, and its content nobody's business.
  const isAsked = (name: string) => Object.hasOwn(origin.sent, name) && Object.hasOwn(body, name);
  for (const name of changedSince(now, origin).filter(isAsked)) {
    const isUntouched = fingerprint(origin.sent[name]) === origin.prints.get(name);
    if (isUntouched) changes[name] = now[name];
    else if (fingerprint(changes[name]) !== fingerprint(now[name])) collisions[name] = now[name];
  }
  const both = Object.keys(collisions);
  if (both.length > 0) overtaken(now, both, collisions);
  if (reading) reading.newest = newest;
  return changes as Body;
}
