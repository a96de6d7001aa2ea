import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';
import type { Lead } from '@/shared/crm';

import { sourcesOf } from './sources';

const from = (source: string | null, days = 1, times = 1): Lead[] =>
  Array(times).fill({ id: '', status: 'new', source, createdAt: new Date(Date.now() - days * DAY).toISOString() });

test('the sources of the last month are counted, the best first, and none is too short to see', () => {
  const leads = [
    ...from('Web'),
    ...from(' Fair ', 2, 25),
    ...from('Fair', 1, 25),
    ...from(null),
    ...from('Old', 31, 99),
  ];
  expect(sourcesOf(leads)).toEqual({
    title: 'Lead sources (30 days)',
    sources: [
      { name: 'Fair', count: 50, percent: 100 },
      { name: 'Web', count: 1, percent: 8 },
      { name: 'Not set', count: 1, percent: 8 },
    ],
  });
});

test('without new leads all count, and there is room for six sources', () => {
  const { title, sources } = sourcesOf([...'abcdefg'].flatMap((source) => from(source, 40)));
  expect([title, sources.length]).toEqual(['Lead sources', 6]);
  expect(sourcesOf([]).sources).toEqual([]);
});
