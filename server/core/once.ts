import { createCipheriv, createDecipheriv, createHash } from 'node:crypto';

import { HOUR, WEEK } from '@/shared/basics/durations';
import { firstKey, HAS_ARRIVED, isLater } from '@/shared/basics/later';

import { instant, now } from './clock';
import { Refusal, refuse } from './refusals';
import type { Org } from './store';
import { digest } from './tokens';
import { Written } from './written';

/**
 * An answer that is kept for a retry. Only the request and its idempotency key open it: it may hold a secret that is
 * shown once.
 */
type Answered = {
  id: string;
  at: string;
  sealed: string;
  /** Long fields that equal those of the request. A retry brings them along, so they are not kept. */
  repeated?: string[];
};
/** A note that a request has made something. It outlives the answer: people go on in the evening, or on Monday. */
type Arrived = {
  id: string;
  at: string;
  made: string;
  /** The id of what it has made, where the answer had one. */
  gave?: string;
};

const answeredIn = (org: Org) => org.records<Answered>('answered');
const arrivedIn = (org: Org) => org.records<Arrived>('arrived');

// Every answer is sealed with a key of its own, so that the same initial vector does no harm.
const START = Buffer.alloc(16);
const secretOf = (request: string) => createHash('sha256').update(`sealed ${request}`).digest();
function seal(answer: unknown, request: string) {
  const cipher = createCipheriv('aes-256-ctr', secretOf(request), START);
  const text = answer instanceof Written ? answer.json : Buffer.from(JSON.stringify(answer ?? null));
  return cipher.update(text, undefined, 'base64') + cipher.final('base64');
}
function unseal(sealed: string, request: string) {
  const decipher = createDecipheriv('aes-256-ctr', secretOf(request), START);
  return JSON.parse(decipher.update(sealed, 'base64', 'utf8') + decipher.final('utf8'));
}

/** Whether an answer is kept for a retry. Refusals, files and pages are not. */
const isRecord = (answer: unknown) =>
  !answer || answer instanceof Written || Array.isArray(answer) || Object.getPrototypeOf(answer) === Object.prototype;

const LONG = 1_000_000;

/**
 * The long fields that an answer repeats from its request, such as the text of a sent letter. To keep them once more
 * would hold everybody up.
 */
const repeatedIn = (answer: unknown, content: unknown) =>
  Object.entries(Object(content)).flatMap(([name, text]) =>
    typeof text === 'string' && text.length > LONG / 10 && Object(answer)[name] === text ? [name] : [],
  );

const pick = (names: string[], content: unknown) =>
  Object.fromEntries(names.map((name) => [name, Object(content)[name]]));

/**
 * Whether a retry may simply save again. A document that is saved twice is the same, and editors save at each pause: to
 * keep each long answer would hold everybody up.
 */
const isSaved = (answer: unknown, place: string[]) =>
  answer instanceof Written && (place.includes('PATCH') || answer.json.length > LONG);

/** The idempotency key, by which a retry is told from a new wish, then who asks where. */
type RequestKey = [key: string, ...place: string[]];

/**
 * Whether a request has made something new. With an id in its answer, it has, unless the request named that record.
 * Without one, the store tells.
 */
const hasMade = ({ id }: { id?: unknown }, place: string[], content: unknown, isAnythingNew: boolean) =>
  typeof id === 'string' ? Object(content).id !== id && !place.some((part) => part.includes(id)) : isAnythingNew;

/**
 * The kept answer to this very request, where it is a retry. Without one, the first try may have arrived all the same:
 * the request was corrected since, or comes after hours.
 */
function earlier(org: Org, [key, ...place]: RequestKey, content: unknown) {
  const request = JSON.stringify([firstKey(key), ...place, content]);
  const id = digest(request);
  const made = digest(JSON.stringify([firstKey(key), ...place]));
  const same = arrivedIn(org).find(id);
  const before = same || !isLater(key) ? answeredIn(org).find(id) : undefined;
  const arrived = same ?? (isLater(key) ? arrivedIn(org).where({ made })[0] : undefined);
  return { request, id, made, before, arrived };
}

/** Whether a request was answered before, so that nothing needs to be prepared for it. */
export function isDone(org: Org, wish: RequestKey, content: unknown) {
  const { before, arrived } = earlier(org, wish, content);
  return !before && arrived ? refuse(409, HAS_ARRIVED, 'has-arrived') : before !== undefined;
}

/**
 * Asks once more for what has arrived. It may find that again, such as today's note or a chat message that the phone has
 * named. Whatever else it does is undone by the refusal.
 */
function findAgain<Answer>(org: Org, { gave }: Arrived, act: () => Answer): Answer {
  const last = org.lastPlace();
  try {
    const answer = act();
    if (org.lastPlace() === last && Object(answer).id === gave) return answer;
  } catch (failure) {
    if (!(failure instanceof Refusal)) throw failure;
  }
  return refuse(409, HAS_ARRIVED, 'has-arrived');
}

/**
 * Does once what a request asks for, however often it comes (idempotency). Where the answer got lost on its way, the
 * client asks again and gets that answer, and nothing is made or sent twice. Where the person has corrected something
 * before that, or comes back after hours, they read that the first try has arrived, and can ask once more.
 */
export function once<Answer>(
  org: Org,
  wish: RequestKey,
  content: unknown,
  act: () => Answer,
  /** Where the store's newest record stood before the work began. */
  last = org.lastPlace(),
): Answer {
  const { request, id, made, before, arrived } = earlier(org, wish, content);
  if (before) {
    const answer = unseal(before.sealed, request);
    return before.repeated ? { ...answer, ...pick(before.repeated, content) } : answer;
  }
  const [, ...place] = wish;
  const answer = arrived ? findAgain(org, arrived, act) : act();
  if (!isRecord(answer) || isSaved(answer, place)) return answer;
  const isMade = hasMade(Object(answer), place, content, org.lastPlace() > last);
  const at = now().toISOString();
  answeredIn(org).removeWhere({}, { by: 'at', below: instant(at, -HOUR) });
  const repeated = repeatedIn(answer, content);
  if (repeated.length === 0) answeredIn(org).put({ id, at, sealed: seal(answer, request) });
  else answeredIn(org).put({ id, at, sealed: seal({ ...answer, ...pick(repeated, {}) }, request), repeated });
  arrivedIn(org).removeWhere({}, { by: 'at', below: instant(at, -WEEK) });
  if (isMade) arrivedIn(org).put({ id, at, made, gave: Object(answer).id });
  return answer;
}
