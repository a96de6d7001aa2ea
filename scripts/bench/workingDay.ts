import { request } from 'node:http';

import type { RouteOptions } from 'fastify';

import { grantAccess, openSession } from '../../server/core/session';
import { OWNER } from '../../server/demo';
import { personAt } from '../../server/demo/people';
import { startServer, type TestServer } from '../../server/testing/server';
import { quantile } from './browser';
import type { Figure } from './figures';
import { grow } from './grownStore';

/** While one request computes, everybody waits. */
const MOST = 50;
const RUNS = 9;
const SHOWN = 10;

type Operation = {
  method: 'GET' | 'POST' | 'PATCH';
  url: string;
  payload?: object | string;
  headers?: Record<string, string>;
};

const month = new Date().toISOString().slice(0, 7);
const span = `from=${month}-01T00:00:00Z&to=${month}-28T00:00:00Z`;

/** Requests for something in particular, beside the plain lists, which the server names itself. */
const PARTICULAR = (id: (kind: string, fields?: object) => string) => [
  `/bookings/appointments?${span}`,
  `/bookings/availability?from=${month}-01&to=${month}-28`,
  '/calendar/attendees/search?q=a',
  '/calendar/events',
  `/calendar/events?${span}&includeSubscribed=true`,
  '/calendar/events?q=lamp',
  '/chat/search?q=lamp',
  '/chat/search?q=a',
  `/chat/spaces/${id('chat-space')}/messages`,
  `/chat/spaces/${id('chat-space')}/pins`,
  '/contacts',
  '/contacts?q=a&limit=500',
  `/contacts/${id('contact')}`,
  '/contacts/suggest?q=a',
  '/crm/activities',
  `/crm/activities?dealId=${id('deal')}`,
  '/crm/deals',
  '/crm/deals?q=lamp',
  `/crm/forecasts?period=${month}`,
  `/crm/notes?dealId=${id('deal')}`,
  '/docs',
  '/docs?q=lamp',
  `/docs/${id('docs')}`,
  '/drive',
  '/drive?view=recent',
  '/drive?view=starred',
  '/drive?view=shared',
  '/drive?view=trash',
  '/drive?q=lamp',
  `/drive/nodes/${id('drive')}`,
  `/forms/${id('form', { status: 'live' })}/responses`,
  `/forms/${id('form', { status: 'live' })}/stats`,
  '/forms/items',
  '/goals',
  '/mail/messages?folder=inbox',
  '/mail/messages?folder=inbox&q=lamp',
  '/mail/messages?folder=starred',
  '/mail/messages?folder=sent',
  `/mail/messages/${id('mail', { folder: 'inbox' })}`,
  `/marketing/audiences/${id('audience')}/contacts`,
  '/meet/recordings',
  '/meet/rooms?filter=upcoming',
  '/meet/rooms?filter=recent',
  '/notes/items',
  '/notes/items?q=lamp',
  '/notes/items?tag=glass',
  '/notes/items?trashed=1',
  '/notes/link-search?q=lamp',
  '/notes/today',
  `/notes/${id('note')}`,
  `/portal/sites/${id('portal')}/insights`,
  `/portal/sites/${id('portal')}/pages`,
  `/projects/${id('project')}`,
  `/projects/${id('project')}/items`,
  `/projects/items/${id('work-item')}`,
  '/sheets',
  '/slides',
  '/support/kb',
  '/support/kb?q=lamp',
  '/support/tickets',
  '/support/tickets?q=lamp',
  '/support/tickets?queue=unassigned',
  `/support/tickets/${id('ticket')}`,
  `/support/tickets/${id('ticket')}/ai`,
  '/tasks?assigneeId=me',
  `/wiki/pages/${id('wiki-page')}`,
  '/wiki/search?q=lamp',
  `/wiki/spaces/${id('wiki-space')}`,
];

const upload = {
  payload: '--part\r\ncontent-disposition: form-data; name="file"; filename="a.txt"\r\n\r\na lamp\r\n--part--\r\n',
  headers: { 'content-type': 'multipart/form-data; boundary=part' },
};

const WRITING = (id: (kind: string, fields?: object) => string): Operation[] => [
  {
    method: 'POST',
    url: '/api/v1/mail/messages',
    payload: { to: [{ email: OWNER }], subject: 'A lamp', body: 'Yes.' },
  },
  { method: 'POST', url: `/api/v1/chat/spaces/${id('chat-space')}/messages`, payload: { body: 'A lamp!' } },
  { method: 'PATCH', url: `/api/v1/crm/deals/${id('deal')}`, payload: { title: 'A lamp' } },
  { method: 'PATCH', url: `/api/v1/contacts/${id('contact', { source: 'external' })}`, payload: { company: 'Lamps' } },
  { method: 'PATCH', url: `/api/v1/notes/${id('note')}`, payload: { title: 'Lamps' } },
  { method: 'PATCH', url: `/api/v1/support/tickets/${id('ticket')}`, payload: { priority: 'high' } },
  { method: 'POST', url: '/api/v1/notes/ask', payload: { q: 'Who makes the lamp?' } },
  { method: 'POST', url: `/api/v1/portal/sites/${id('portal')}/ask`, payload: { question: 'How do I order a lamp?' } },
  { method: 'POST', url: '/api/v1/drive/files', ...upload },
];

const isPlainList = ({ method, url, config }: RouteOptions) =>
  method === 'GET' && url.startsWith('/api/v1/') && !/[:*]/.test(url) && !(config as { rule?: unknown })?.rule;

function operationsOf({ org, routes }: TestServer): Operation[] {
  const id = (kind: string, fields = {}) => org.records(kind).where(fields, { limit: 1 })[0]?.id ?? '';
  const reading = [
    ...routes.filter(isPlainList).map(({ url }) => url),
    ...PARTICULAR(id).map((path) => `/api/v1${path}`),
    `/read/${org.records<{ id: string; slug: string }>('portal').where({ status: 'live' } as object)[0]?.slug}?q=lamp`,
  ];
  return [...reading.map((url) => ({ method: 'GET', url }) as const), ...WRITING(id)];
}

/** Sends a request and takes in the answer as it comes, which costs next to nothing. */
const send = ({ origin }: TestServer, { method, url, payload, headers }: Operation, authorization: string) =>
  new Promise<number>((resolve, reject) => {
    const isText = typeof payload === 'string';
    const type = payload && !isText ? { 'content-type': 'application/json' } : {};
    const asked = request(origin + url, { method, headers: { authorization, ...type, ...headers } }, (answer) => {
      let size = 0;
      answer.on('data', (part) => {
        size += part.length;
      });
      answer.on('end', () =>
        answer.statusCode === 200 ? resolve(size) : reject(new Error(`${method} ${url}: ${answer.statusCode}`)),
      );
    });
    asked.on('error', reject);
    asked.end(isText ? payload : JSON.stringify(payload));
  });

/** What one request costs the processor. Other programs on the machine only add to it, so the cheaper runs count. */
async function costOf(server: TestServer, operation: Operation, authorization: string) {
  const costs: number[] = [];
  let size = 0;
  for (let run = 0; run < RUNS; run++) {
    const before = process.cpuUsage();
    size = await send(server, operation, authorization);
    const { user, system } = process.cpuUsage(before);
    costs.push((user + system) / 1000);
  }
  return { value: quantile(costs, 0.25), size };
}

/** The operations of a working day that cost most once the organisation has worked here for years. */
export async function workingDay(): Promise<Figure[]> {
  const server = await startServer();
  server.store.transaction(() => grow(server.org));
  const authorization = `Bearer ${grantAccess(server.store, openSession(server.store, personAt(server.org)))}`;
  const figures: Figure[] = [];
  for (const operation of operationsOf(server)) {
    const { value, size } = await costOf(server, operation, authorization);
    const address = operation.url.replace('/api/v1', '').replace(/[\da-f-]{36}/g, ':id');
    const what = `${operation.method} ${address} (${(size / 1000).toFixed(0)} kB)`;
    figures.push({ what, value, unit: 'ms', most: MOST });
  }
  await server.stop();
  return figures.sort((one, other) => other.value - one.value).slice(0, SHOWN);
}
