import { fingerprint } from '@/shared/fingerprint';
import { later } from '@/shared/later';
import { newId } from '@/shared/newId';

import { seenBefore } from './goesOnFrom';
import { isUndecided, isUnknown } from './http';
import type { storage } from './storage';
import { afterwards, isKeyed, nameIn, printed, type Try } from './wishes';

const MOST_KEPT = 50;
/** Most answers come at once, and need no note on the device. */
const LATE = 1000;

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
    const body = isKeyed(method, path) ? fingerprint(json) : ''; // Editors save long ones, and at each pause.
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
      tried.isLost = isUndecided(failure) || isUnknown(failure);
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
