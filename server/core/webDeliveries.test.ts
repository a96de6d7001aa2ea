import { afterAll, expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';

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
