import { expect, test } from 'vitest';

import { createDealSchema, createLeadSchema, setQuotaSchema } from '.';

const NOBODY = 'A deal needs a person or a company';

test.each([
  [{ accountName: 'Harbour Hotel' }, undefined],
  [{ contactEmail: 'ida@harbour.test' }, undefined],
  [{ contactName: ' ' }, NOBODY],
  [{ ownerId: 'nora' }, NOBODY],
])('a deal with %o: %s', (fields, message) =>
  expect(createDealSchema.safeParse({ title: 'Lobby lamps', ...fields }).error?.issues[0]?.message).toBe(message),
);

test('a company alone is no lead', () => {
  expect(createLeadSchema.safeParse({ company: 'Harbour Hotel' }).error?.issues).toMatchObject([
    { path: [], message: 'A lead needs a person' },
  ]);
});

test.each([
  ['2028-02-29', undefined],
  ['2027-02-29', 'There is no such day'],
  ['29.2.2028', 'Write the day as 2027-03-31'],
])('a close on %s: %s', (expectedClose, message) => {
  const deal = { title: 'Lobby lamps', accountName: 'Harbour Hotel', expectedClose };
  expect(
    createDealSchema
      .safeParse(deal)
      .error?.issues.map((issue) => issue.message)
      .join(),
  ).toBe(message);
});

test('a year has twelve months', () => {
  const isQuota = (period: string) => setQuotaSchema.safeParse({ period, amountCents: 1 }).success;
  expect(['2027-00', '2027-01', '2027-12', '2027-13'].map(isQuota)).toEqual([false, true, true, false]);
});
