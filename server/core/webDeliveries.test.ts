import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { afterAll, expect, test, vi } from 'vitest';

import { DAY, MINUTE } from '@/shared/basics/durations';

import { passTime } from './clock';
import { doDueJobs } from './jobs';
import { openStore } from './store';
import { deliverRecord, holdDeliveries } from './webDeliveries';

const store = openStore();
afterAll(store.close);

test('a call that nobody takes and nobody makes again is forgotten after a month', () => {
  const org = store.org('wickford');
  const kept = () => org.records('web-delivery').all().length;
  deliverRecord(org, { url: 'https://nobody.invalid', record: {}, ownerId: 'endpoint' });
  holdDeliveries(org, 'endpoint');
  passTime(29 * DAY);
  doDueJobs(store);
  expect(kept()).toBe(1);
  passTime(31 * DAY);
  doDueJobs(store);
  expect(kept()).toBe(0);
  passTime();
});

test('of a thousand calls some begin at once, and all arrive', async () => {
  vi.stubEnv('QUORVANE_PRIVATE_CALLS', '1');
  const receiver = createServer((_, response) => response.end()).listen(0);
  const org = store.org('wickford');
  const url = `http://127.0.0.1:${(receiver.address() as AddressInfo).port}`;
  const triesOf = (tries: number) => org.records<{ id: string; tries: number }>('web-delivery').count({ tries });
  for (let at = 0; at < 1000; at++) deliverRecord(org, { url, record: {} });
  doDueJobs(store);
  expect([triesOf(1), triesOf(0)]).toEqual([300, 700]);
  for (let minute = 1; minute < 5; minute++) {
    await expect.poll(() => triesOf(1)).toBe(0);
    passTime(minute * MINUTE);
    doDueJobs(store);
  }
  await expect.poll(() => triesOf(1) + triesOf(0)).toBe(0);
  passTime();
  receiver.close();
  vi.unstubAllEnvs();
});
