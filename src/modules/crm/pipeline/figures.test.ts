import { expect, test } from 'vitest';

import { DAY } from '@/shared/basics/durations';
import type { Deal } from '@/shared/crm';

import { EVERYTHING, figuresOf, isShown } from './figures';

const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();

const deal = (about: Partial<Deal>): Deal => ({
  id: '',
  title: 'Lobby',
  amountCents: 1001,
  stageKey: 'qualified',
  stageLabel: 'Qualified',
  probability: 50,
  outcome: 'open',
  ownerId: 'nora',
  ownerName: 'Nora',
  createdAt: daysAgo(30),
  updatedAt: daysAgo(1),
  ...about,
});

test('open deals are summed in the main currency, each weighted by itself', () => {
  const deals = [deal({ currency: 'EUR' }), deal({}), deal({ createdAt: daysAgo(6.9) }), deal({ outcome: 'won' })];
  expect(figuresOf(deals)).toMatchObject({
    open: 3,
    openCents: 2002,
    currency: 'USD',
    hasOtherCurrencies: true,
    weightedCents: 1002,
    addedCents: 1001,
  });
});

test('a deal stalls after a week without a touch, and the win rate looks back for 90 days', () => {
  const touched = (days: number, outcome: Deal['outcome'] = 'open') => deal({ outcome, updatedAt: daysAgo(days) });
  const decided = [touched(90, 'won'), touched(20, 'lost'), touched(3, 'lost'), touched(91, 'won')];
  expect(figuresOf([touched(7.9), touched(8), ...decided])).toMatchObject({
    stalled: 1,
    won: 1,
    decided: 3,
    winRate: 33,
  });
  expect(figuresOf([touched(1)]).winRate).toBe(null);
});

test('a deal is found by what stands on it, within the chosen stage and owner', () => {
  const tern = deal({ accountName: 'Tern Shipping' });
  const found = [{ search: ' tern' }, { search: 'nora qual' }, { stage: 'won' }, { owner: 'nora', search: 'x' }];
  expect(found.map((filter) => isShown(tern, { ...EVERYTHING, ...filter }))).toEqual([true, true, false, false]);
});
