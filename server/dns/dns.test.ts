/*
 * Follows DNS records from being announced to being published, withdrawn and forgotten, with
 * requests to a test server and direct looks into its store. Both tests share that one server and
 * the same records, so what the first leaves published would still be so in the second.
 */
import { expect, test } from 'vitest';

import { testServer } from '../testing/testServer';
import { announceRecords, arePublished, forgetRecords } from './records';

const server = await testServer();
const { store } = server;

const records = [
  { type: 'TXT', host: 'opal.test', value: 'owner=<b>wickford</b>' },
  { type: 'MX', host: 'opal.test', value: 'mail.opal.test', priority: 10 },
];
const ask = (url: string, method: 'GET' | 'POST' = 'GET', host = 'localhost') =>
  server.app.inject({ url, method, headers: { host, 'content-type': 'application/x-www-form-urlencoded' } });
/** Where the page's buttons lead. */
const buttons = async () =>
  [...(await ask('/dns')).body.matchAll(/action="([^"]*)"/g)].map(([, action = '']) => action);

test('what a records sheet shows is published on the page, one by one or all together', async () => {
  announceRecords(store, 'opal.test', records);
  expect((await ask('/dns')).body).toContain('owner=&lt;b&gt;wickford');
  const before = await buttons();
  // Only the “Publish all” action has the domain in its address, since the rows carry ids. The
  // action after it therefore belongs to the first record of that domain.
  const [all = '', first = ''] = before.slice(before.findIndex((action) => action.includes('opal.test')));
  await ask(first, 'POST');
  expect(records.map((record) => arePublished(store, [record]))).toEqual([true, false]);
  expect((await ask(all, 'POST')).headers.location).toBe('/dns');
  expect(arePublished(store, records)).toBe(true);

  announceRecords(store, 'opal.test', records);
  expect(arePublished(store, records)).toBe(true);
  // Both acts take the same id, so swapping the word gives the other address. One withdrawn record
  // is enough for the whole set to count as unpublished.
  await ask(first.replace('publish', 'withdraw'), 'POST');
  expect(arePublished(store, records)).toBe(false);
  forgetRecords(store, records);
  expect((await ask('/dns')).body).not.toContain('opal.test');
});

test('nobody elsewhere proves by it that a domain is theirs', async () => {
  announceRecords(store, 'opal.test', records);
  expect((await ask('/dns/domain/opal.test', 'POST', 'elsewhere.test')).statusCode).toBe(403);
  expect(arePublished(store, records)).toBe(false);
});
