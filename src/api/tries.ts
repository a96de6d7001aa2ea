import { fingerprint } from '@/shared/fingerprint';
import { later } from '@/shared/later';
import { asFields, type Fields } from '@/shared/looseFields';
import { newId } from '@/shared/newId';

import { seenBefore } from './goesOnFrom';
import { isUndecided } from './http';
import type { storage } from './storage';

/**
 * A request that changes something, until the server has said yes or no. The device keeps it, so of what it sends it
 * holds no more than fingerprints.
 */
export type Try = {
  method: string;
  path: string;
  name: string;
  body: string;
  /** Under the same key the server does the same request once. */
  key: string;
  isLost: boolean;
  /** What may stand in the fields of the record by now. */
  fields: string[];
};

/** What is made or deleted has a key, since it can't be done twice. */
export const isKeyed = (method: string) => method === 'POST' || method === 'DELETE';

const MOST_KEPT = 50;
/** Most answers come at once, and need no note on the device. */
const LATE = 1000;

const EMPTY = fingerprint({});
/** The fields by which a request names what it is about. With another name it corrects nothing. */
const NAMES = ['id', 'draftId', 'clientMessageId', 'idempotencyKey', 'question'];
const nameIn = (json: object) => fingerprint(NAMES.map((name) => asFields(json)[name]).find(Boolean));
const printed = ([name, value]: [string, unknown]) => `${name} ${fingerprint(value)}`;

const isWithin = (path: string, outer: string) => `${path}/`.startsWith(`${outer}/`);
/** What a step such as "publish" is about, which stands before it. A whole area is no record. */
const recordOf = (path: string) => path.replace(/^(\/[^/]+\/.+)\/[^/]+$/, '$1');

/**
 * What is left of something lost after another change. The same request is a new wish when what it had made was deleted,
 * or when it has no body and is about how things stand. With a body, the server knows whether it has made something.
 */
function afterwards(lost: Try, change: Try): Try[] {
  const { method, path, body, key } = lost;
  if (change.method === 'DELETE' && isWithin(change.path, path)) return [];
  const isAbout =
    method === 'DELETE'
      ? isWithin(change.path, path) || isWithin(path, change.path)
      : isWithin(change.path, recordOf(path));
  if (!isAbout) return [lost];
  return body === EMPTY ? [] : [{ ...lost, key: later(key) }];
}

/** What the server may have done without our knowing. Asked for again, also by a later start of the app, it is done once. */
export class Tries {
  private tries: Try[] = [];
  private owner?: string;
  private kept: string | null = null;

  constructor(private readonly store: Pick<typeof storage, 'getTries' | 'setTries'>) {}

  async recall() {
    this.kept = await this.store.getTries();
    try {
      const { owner, tries } = JSON.parse(this.kept ?? '{"tries":[]}');
      this.tries = tries.map((tried: Try) => ({ ...tried, isLost: true }));
      this.owner = owner;
    } catch {
      // What cannot be read counts as never written.
    }
  }

  /** Another person finds nothing of it. */
  welcome(owner: string) {
    if (owner !== this.owner) this.forget();
    this.owner = owner;
  }

  forget() {
    this.tries = [];
    this.keep();
  }

  /** Whatever is asked for in place of something that got lost goes out under its key, and says that it differs. */
  begin(method: string, path: string, json: object = {}): Try {
    const name = nameIn(json);
    const body = isKeyed(method) ? fingerprint(json) : ''; // Editors save long ones, and at each pause.
    const isHere = (one: Try) => one.method === method && one.path === path && one.name === name;
    const before = this.tries.find((one) => isHere(one) && (one.isLost || (body && one.body === body)));
    const { key, fields } = before ?? { key: newId(), fields: [] };
    const isAnother = before !== undefined && before.body !== body;
    const tried = { method, path, name, body, key: isAnother ? later(key) : key, isLost: false, fields };
    this.tries = [...this.tries.filter((one) => one !== before), tried];
    return tried;
  }

  /** Remembers a request until it is decided. */
  async follow<Answer>(tried: Try, json: object | undefined, answer: Promise<Answer>): Promise<Answer> {
    const note = () => {
      const sent = json && seenBefore(json) ? Object.entries(json).map(printed) : [];
      tried.fields = [...new Set([...tried.fields, ...sent])];
      this.keep();
    };
    const late = setTimeout(note, LATE);
    try {
      const given = await answer;
      this.tries = this.tries.flatMap((one) => (one === tried ? [] : one.isLost ? afterwards(one, tried) : one));
      return given;
    } catch (failure) {
      tried.isLost = isUndecided(failure);
      if (tried.isLost) note();
      else this.tries = this.tries.filter((one) => one !== tried);
      throw failure;
    } finally {
      clearTimeout(late);
      this.keep();
    }
  }

  private keep() {
    const tries = this.tries.slice(-MOST_KEPT);
    const text = tries.length > 0 ? JSON.stringify({ owner: this.owner, tries }) : null;
    if (text === this.kept) return;
    this.kept = text;
    this.store.setTries(text).catch(() => {}); // Without room for them, they are known until the app ends.
  }
}

/** Of what stands in a record, what nobody has sent from here. */
export const fromOthers = ({ fields }: Try, newest: Fields): Fields =>
  Object.fromEntries(Object.entries(newest).filter((field) => !fields.includes(printed(field))));
