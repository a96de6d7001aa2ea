import { expect, test } from 'vitest';

import { progressOf, repsOf } from './reps';

test.each([
  [0, 500, 0],
  [3, 1, 33],
  [8, 1, 13],
  [2, 5, 100],
])('of a quota of %s, %s won is %s percent', (quotaCents, closedCents, percent) =>
  expect(progressOf({ quotaCents, closedCents })).toBe(percent),
);

test('each person counts what they have won and what is nearly sure', () => {
  const deal = (ownerName: string, outcome: 'open' | 'won' | 'lost', probability: number) =>
    ({ ownerName, outcome, probability, amountCents: 100 }) as const;
  const deals = [
    deal('Amara', 'open', 90),
    deal('Nora', 'won', 100),
    deal('Amara', 'open', 89),
    deal('Amara', 'won', 100),
  ];
  expect(repsOf([...deals, deal('Amara', 'lost', 95)])).toEqual([
    { name: 'Amara', won: 100, commit: 100 },
    { name: 'Nora', won: 100, commit: 0 },
  ]);
});
