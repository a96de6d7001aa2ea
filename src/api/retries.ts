import { MINUTE } from '@/shared/basics/durations';
import { fingerprint } from '@/shared/basics/fingerprint';
import { asFields, type Fields } from '@/shared/basics/looseFields';
import { newId } from '@/shared/basics/newId';

import { seenBefore, wishOf } from './goesOnFrom';
import { isUndecided, isUnknown } from './http';
import type { storage } from './storage';

/**
 * A request that changes something, until the server has said yes or no. The device keeps it, so of what it sends it
 * holds no more than fingerprints.
 */
export type Pending = {
  method: string;
  path: string;
  /** The form or letter that the request belongs to, or else all that it asks for. */
  wish: string;
  /** A fingerprint of what was sent, which notes of older versions have in place of the wish. */
  body?: string;
  /** The idempotency key: under the same one the server does a request once. */
  key: string;
  /** Until when the same again is a retry. What belongs to a form is one for as long as the form stands. */
  until?: number;
  /** Fingerprints of what this request may have put into the record's fields. */
  fields: string[];
};

const MOST_KEPT = 50;
/** After how many milliseconds a pending request is noted on the device. Most answers come before. */
const LATE = 1000;

/**
 * Whether a request has an idempotency key: what is made or deleted can't be done twice. Of a password not even a
 * fingerprint is kept.
 */
const isKeyed = (method: string, path: string) => /^(POST|DELETE)$/.test(method) && !path.startsWith('/auth/');

/** The record that a request changes. Some name it in their body. */
const recordOf = ({ method, path }: Pending, json?: object) =>
  method === 'POST' ? `${path}/${asFields(json).id}` : path;

/**
 * Whether a lost request is a new wish by now: whoever has changed its record since, or something else of the same area,
 * sees how things stand.
 */
const isOver = ({ path, until }: Pending, change: Pending, json?: object) =>
  until !== undefined &&
  (path.startsWith(`${recordOf(change, json)}/`) ||
    (change.path.split('/')[1] === path.split('/')[1] &&
      (change.method === 'DELETE' || change.path.split('/').length > 3)));

const printed = ([name, value]: [string, unknown]) => `${name} ${fingerprint(value)}`;

/** The fields of a record that others have written, and not this device. */
export const fromOthers = ({ fields }: Pending, newest: Fields): Fields =>
  Object.fromEntries(Object.entries(newest).filter((field) => !fields.includes(printed(field))));

/**
 * Repeats requests whose answer got lost under the same idempotency key, so that the server does once what it is asked
 * for. They stay known to a later start of the app.
 */
export class Retries {
  private requests: Pending[] = [];
  private owner?: string;
  private kept: string | null = null;

  constructor(private readonly store: Pick<typeof storage, 'getRetries' | 'setRetries'>) {}

  async recall() {
    this.kept = await this.store.getRetries();
    try {
      ({ owner: this.owner, tries: this.requests } = JSON.parse(this.kept ?? '{"tries":[]}'));
    } catch {
      // A note that cannot be read counts as never written.
    }
  }

  /** Forgets another person's requests. */
  welcome(owner: string) {
    if (owner !== this.owner) this.forget();
    this.owner = owner;
  }

  forget() {
    this.requests = [];
    this.keep();
  }

  /** Begins a request, or one that was begun before and has no answer. */
  begin(method: string, path: string, json?: object, seen = seenBefore(json)) {
    const hasKey = isKeyed(method, path);
    const named = hasKey ? wishOf(json) : ''; // Whole documents get no fingerprint: editors save them at each pause.
    const wish = named ?? fingerprint([json, seen]);
    const isWish = (one: Pending) =>
      one.body === undefined ? one.wish === wish : one.body === (hasKey ? fingerprint(json ?? {}) : '');
    const isSame = (one: Pending) => one.method === method && one.path === path && isWish(one);
    const before = this.requests.find((one) => isSame(one) && (one.until ?? Infinity) > Date.now());
    const until = named === undefined ? Date.now() + 10 * MINUTE : undefined;
    const request: Pending = before ?? { method, path, wish, key: newId(), until, fields: [] };
    this.requests = [...this.requests.filter((one) => !isSame(one)), request];
    return { request, key: hasKey ? request.key : undefined };
  }

  /** Remembers a request until the server has said yes or no. */
  async follow<Answer>(request: Pending, json: object | undefined, answer: Promise<Answer>): Promise<Answer> {
    const others = () => this.requests.filter((one) => one !== request);
    const note = () => {
      const sent = json && seenBefore(json) ? Object.entries(json).map(printed) : [];
      request.fields = [...new Set([...request.fields, ...sent])];
      this.requests = [...others(), request];
      this.keep();
    };
    const late = setTimeout(note, LATE);
    try {
      const given = await answer;
      this.requests = others().filter((one) => !isOver(one, request, json));
      return given;
    } catch (failure) {
      if (isUndecided(failure) || isUnknown(failure)) note();
      else this.requests = others();
      throw failure;
    } finally {
      clearTimeout(late);
      this.keep();
    }
  }

  /** Notes on the device what has no answer yet. */
  keep() {
    const tries = this.requests.slice(-MOST_KEPT);
    const text = tries.length > 0 ? JSON.stringify({ owner: this.owner, tries }) : null;
    if (text === this.kept) return;
    this.kept = text;
    this.store.setRetries(text).catch(() => {}); // Without room on the device, the requests are known until the app ends.
  }
}
