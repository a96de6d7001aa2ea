import { fingerprint } from '@/shared/fingerprint';

import { Refusal, refuse } from './refusals';

type Fields = Record<string, unknown>;
/** What the person had before them: fingerprints of the fields, and what they send of them. */
type Origin = { prints: [name: string, print: string][]; sent: Fields };

const origins = new WeakMap<object, Origin>();

const read = (header: string): Record<string, string> => {
  try {
    return Object(JSON.parse(header));
  } catch {
    return refuse(400, 'The header goes-on-from names fields and their fingerprints.');
  }
};

/** Remembers what a request goes on from, as its client says beside the body. */
export function noteOrigin(body: object, sent: unknown, header: string | string[] | undefined) {
  if (typeof header !== 'string') return;
  origins.set(body, { prints: Object.entries(read(header)), sent: Object(sent) });
}

/** A change to a record that does not ask for the newest one would silently put back what others have changed. */
export const isUnasked = (body: unknown) => typeof body === 'object' && body !== null && origins.has(body);

function taken(body: object) {
  const origin = origins.get(body);
  origins.delete(body);
  return origin;
}

const changedSince = (now: Fields, prints: Origin['prints']) =>
  prints.flatMap(([name, print]) => (Object.hasOwn(now, name) && fingerprint(now[name]) !== print ? name : []));

/** Before a step such as "publish": nobody lets go out what they have not read. */
export function checkSeen(newest: object, step: object) {
  if (changedSince(newest as Fields, taken(step)?.prints ?? []).length > 0)
    refuse(409, 'A colleague has changed this meanwhile. Look at it again, then go on.');
}

/**
 * Lays what somebody has changed on top of the newest record (optimistic locking): fields that they have left alone
 * stay as a colleague has made them meanwhile. Where both have changed the same one, the request is refused and brings
 * the other's version, so that the person can decide. A request that says nothing of its origin is taken as it is.
 */
export function onNewest<Body extends object>(newest: object, body: Body): Body {
  const origin = taken(body);
  if (!origin) return body;
  const { prints, sent } = origin;
  const now = newest as Fields;
  const others = changedSince(now, prints).filter((name) => Object.hasOwn(sent, name));
  const isUntouched = (name: string) => fingerprint(sent[name]) === new Map(prints).get(name);
  const fieldsOf = (names: string[]) => Object.fromEntries(names.map((name) => [name, now[name]]));
  const isSettled = (name: string) =>
    isUntouched(name) || fingerprint((body as Fields)[name]) === fingerprint(now[name]);
  const collisions = others.filter((name) => !isSettled(name));
  if (collisions.length > 0)
    throw new Refusal(409, 'A colleague has changed this meanwhile.', undefined, fieldsOf(collisions));
  return { ...body, ...fieldsOf(others.filter(isUntouched)) };
}
