import { fingerprint } from '@/shared/basics/fingerprint';
import { later } from '@/shared/basics/later';
import { newId } from '@/shared/basics/newId';

import { seenBefore } from './goesOnFrom';
import { isUndecided, isUnknown } from './http';
import { afterwards, isKeyed, nameIn, type PendingRequest, printed } from './pendingRequest';
import type { storage } from './storage';

const MOST_KEPT = 50;
/** After how many milliseconds a pending request is noted on the device. Most answers come before. */
const LATE = 1000;

/**
 * Repeats requests whose answer got lost, under the same idempotency key, so that the server does once what it is asked
 * for. They stay known to a later start of the app.
 */
export class Retries {
  private requests: PendingRequest[] = [];
  private owner?: string;
  private kept: string | null = null;

  constructor(private readonly store: Pick<typeof storage, 'getRetries' | 'setRetries'>) {}

  async recall() {
    this.kept = await this.store.getRetries();
    try {
      const { owner, tries } = JSON.parse(this.kept ?? '{"tries":[]}');
      this.requests = tries.map((request: PendingRequest) => ({ ...request, isLost: true }));
      this.owner = owner;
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

  /** A request that comes in place of a lost one goes out under its key. Where it asks for something else, the key says so. */
  begin(method: string, path: string, json: object = {}): PendingRequest {
    const name = nameIn(json);
    const body = isKeyed(method, path) ? fingerprint(json) : ''; // Whole documents get no fingerprint: editors save them at each pause.
    const isHere = (one: PendingRequest) => one.method === method && one.path === path && one.name === name;
    const before = this.requests.find((one) => isHere(one) && (one.isLost || (body && one.body === body)));
    const { key, fields } = before ?? { key: newId(), fields: [] };
    const isAnother = before !== undefined && before.body !== body;
    const request = { method, path, name, body, key: isAnother ? later(key) : key, isLost: false, fields };
    this.requests = [...this.requests.filter((one) => one !== before), request];
    return request;
  }

  /** Remembers a request until the server has said yes or no. */
  async follow<Answer>(request: PendingRequest, json: object | undefined, answer: Promise<Answer>): Promise<Answer> {
    const note = () => {
      const sent = json && seenBefore(json) ? Object.entries(json).map(printed) : [];
      request.fields = [...new Set([...request.fields, ...sent])];
      this.keep();
    };
    const late = setTimeout(note, LATE);
    try {
      const given = await answer;
      this.requests = this.requests.flatMap((one) =>
        one === request ? [] : one.isLost ? afterwards(one, request) : one,
      );
      return given;
    } catch (failure) {
      request.isLost = isUndecided(failure) || isUnknown(failure);
      if (request.isLost) note();
      else this.requests = this.requests.filter((one) => one !== request);
      throw failure;
    } finally {
      clearTimeout(late);
      this.keep();
    }
  }

  private keep() {
    const tries = this.requests.slice(-MOST_KEPT);
    const text = tries.length > 0 ? JSON.stringify({ owner: this.owner, tries }) : null;
    if (text === this.kept) return;
    this.kept = text;
    this.store.setRetries(text).catch(() => {}); // Without room on the device, the requests are known until the app ends.
  }
}
