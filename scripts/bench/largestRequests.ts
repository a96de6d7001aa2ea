import { randomUUID } from 'node:crypto';

import { isFields } from '@/shared/basics/looseFields';

import { MOST_FROM_STRANGERS, mostFromMembers } from '../../server/core/bodies';
import type { Door } from '../../server/core/doors';
import { doDueJobsInTurn } from '../../server/core/jobs';
import { users } from '../../server/core/session';
import { personAt } from '../../server/demo/people';
import { sampleOf } from '../../server/testing/sample';
import { startServer, type TestServer } from '../../server/testing/server';
import { headersOf, send, smallRequest, strangersRequest, waitDuring } from './asking';
import { type Sent, sendManyTimes } from './crowd';
import type { Figure } from './figures';
import { type Known, largestInput, WORDS } from './largestInput';
import { largestLetters } from './largestLetters';
import { largestMessages } from './largestMessages';

/** How long somebody else may wait meanwhile. */
const MOST = 200;
const SHOWN = 15;
/** How long others may wait while somebody sends a hundred of the most expensive requests at once. */
const MOST_IN_CROWD = 500;
const COLLEAGUES = 100;
/** How long an address can be. The connection refuses longer ones. */
const MOST_IN_ADDRESS = 12_000;

type Expensive = Figure & { sent: Omit<Sent, 'headers'>; seconds: number };
/** What takes longer than this goes in steps, and a hundred of it for many minutes. */
const LONGEST = 2;
type Operation = Door & { method: string; url: string };
/** All records in an answer that have an id, wherever they stand. */
const recordsIn = (value: unknown): Record<string, unknown>[] => [
  ...(isFields(value) ? [value] : []),
  ...(typeof value === 'object' && value !== null ? Object.values(value).flatMap(recordsIn) : []),
];

const sharedStart = (one: string, other: string) => {
  const [parts, others] = [one.split('/'), other.split('/')];
  const end = parts.findIndex((part, at) => part !== others[at]);
  return end < 0 ? parts.length : end;
};

/** How long others wait at worst while somebody sends the same request a hundred times at once. */
async function waitForCrowds(server: TestServer, most: Expensive[], beginAnew: () => void): Promise<Figure[]> {
  const worst = { colleague: { what: '', value: 0 }, stranger: { what: '', value: 0 } };
  for (const { what, sent } of most) {
    beginAnew(); // All of it together would fill the memory.
    const crowd = () => sendManyTimes({ ...sent, headers: headersOf(server) });
    const besideColleague = () => waitDuring(smallRequest(server), crowd);
    const { longest, result } = await waitDuring(strangersRequest(server), besideColleague);
    if (longest > worst.stranger.value) worst.stranger = { what, value: longest };
    if (result.longest > worst.colleague.value) worst.colleague = { what, value: result.longest };
  }
  return Object.entries(worst).map(([who, { what, value }]) => ({
    what: `A ${who} waits for 100 at once: ${what}`,
    value,
    unit: 'ms',
    most: MOST_IN_CROWD,
  }));
}

const areaOf = (url: string) => url.split('/')[3] ?? '';

/** The ids that requests may name, by their areas, and those that may stand in addresses, as the plain lists show them. */
async function lookAround(server: TestServer, operations: Operation[], headers: Record<string, string>) {
  const ids = new Map<string, Known['ids']>();
  const places: { url: string; id: string }[] = [];
  for (const { method, url, rule } of operations) {
    if (method !== 'GET' || /[:*]/.test(url)) continue;
    const query = new URLSearchParams(rule ? (sampleOf(rule) as Record<string, string>) : {});
    const { status, text } = await send(server, method, `${url}?${query}`, headers);
    if (status !== 200 || !/^[[{]/.test(text)) continue;
    const records = recordsIn(JSON.parse(text));
    const known: Known['ids'] = ids.get(areaOf(url)) ?? new Map();
    ids.set(areaOf(url), known);
    // "spaces" holds those that a "spaceId" can name.
    for (const [name, value] of records.flatMap((record) => Object.entries(record))) {
      const id = Array.isArray(value) ? Object(value[0]).id : /Id$/.test(name) && value;
      const field = Array.isArray(value) ? name.replace(/s$/, 'Id') : name;
      if (typeof id === 'string' && !known.has(field)) known.set(field, id);
    }
    const own = records.flatMap(({ id }) => (typeof id === 'string' ? id : []));
    places.push(...own.slice(0, 10).map((id) => ({ url, id })));
    const [name = ''] = url.match(/\w+(?=s$)/) ?? [];
    if (own[0]) known.set(`${name}Id`, own[0]);
  }
  return { ids, places };
}

/** Who works here, and many more. */
function hire({ store, org }: TestServer): Known['people'] {
  const { id: _, ...somebody } = personAt(org, 'Theo');
  return store.transaction(() =>
    Array.from({ length: COLLEAGUES }, (_, at) =>
      users(org).put({ ...somebody, id: randomUUID(), email: `colleague${at}@wickford.test` }),
    ),
  );
}

/**
 * The largest input that the rule of each operation lets through, and what is left to do after it. Letters, calls and the
 * chat come in by other doors, or go on for longer.
 */
export const largestRequests = () => sendLargest(WORDS);
/** The largest requests with texts that nobody writes by accident: a thousand words without a blank. */
export const oddRequests = () => sendLargest('a.');

async function sendLargest(words: string): Promise<Figure[]> {
  const server = await startServer();
  const headers = () => headersOf(server);
  const operations = server.routes
    .map(({ method, url, config }) => ({ method: String(method), url, ...(config as unknown as Door) }))
    .filter(({ url, method, access }) => url.startsWith('/api/v1') && method !== 'HEAD' && access);
  const people = hire(server);
  const { ids, places } = await lookAround(server, operations, headers());
  const askSmall = smallRequest(server);
  const beginAnew = server.remember();

  // What takes much comes last, since the store grows by it.
  operations.sort((one, other) => mostFromMembers(one.rule) - mostFromMembers(other.rule));
  const figures: (Expensive & { status: number })[] = [];
  for (const { method, url, access, rule } of operations) {
    if (!rule) continue;
    const isRead = ['GET', 'DELETE'].includes(method);
    const most = isRead ? MOST_IN_ADDRESS : access === 'everybody' ? MOST_FROM_STRANGERS : mostFromMembers(rule);
    const input = largestInput(rule, most, {
      ids: ids.get(areaOf(url)) ?? new Map(),
      people,
      ownerId: personAt(server.org).id,
      words,
    });
    const body = isRead || input === undefined ? undefined : Buffer.from(JSON.stringify(input));
    const query = isRead ? `?${new URLSearchParams(input as Record<string, string>)}` : '';
    const near = places.toSorted((one, other) => sharedStart(other.url, url) - sharedStart(one.url, url));
    let [slowest, status, seconds] = [0, 404, 0];
    let sent = { address: server.origin, method, body };
    for (const { id } of /:/.test(url) ? near.slice(0, 30) : near.slice(0, 1)) {
      const address = url.replace(/:org\w*/, server.org.id).replace(/:\w+/g, id) + query;
      const ask = async () => {
        const since = performance.now();
        const answer = await send(server, method, address, headers(), body);
        seconds = (performance.now() - since) / 1000;
        await doDueJobsInTurn(server.store);
        return answer.status;
      };
      sent = { ...sent, address: server.origin + address };
      const { longest, result } = await waitDuring(askSmall, ask);
      [slowest, status] = [Math.max(slowest, longest), result];
      if (status < 403 || status > 404) break;
    }
    const what = `${method} ${url.replace('/api/v1', '')} (${((body ?? query).length / 1000).toFixed(0)} kB)`;
    figures.push({ what, value: slowest, unit: 'ms', most: MOST, status, sent, seconds });
  }
  figures.sort((one, other) => other.value - one.value);
  const taken = figures.filter(({ status }) => status < 300);
  const short = taken.filter(({ seconds }) => seconds < LONGEST);
  const crowds = await waitForCrowds(server, short.slice(0, SHOWN), beginAnew);
  await server.stop();
  const others = [...(await largestLetters()), ...(await largestMessages())];
  return [
    {
      what: 'Operations that took their largest input',
      value: taken.length,
      unit: `of ${figures.length}`,
    },
    ...figures.slice(0, SHOWN),
    ...crowds,
    ...others.map((figure) => ({ ...figure, unit: 'ms', most: MOST })),
  ];
}
