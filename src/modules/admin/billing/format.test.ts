/*
 * Checks the pure helpers behind the billing cards and the contact form, mostly at their edges:
 * amounts that can't be read, empty allowances and blank fields.
 */
import { expect, test } from 'vitest';

import type { BillingEstimate } from '@/shared/billing';

import { allowanceShare, billShares, feeAmount, overageText, readContact } from './format';

// The last four rows all come back as the raw amount and currency. A null exponent returns early,
// and a text such as "a few" makes BigInt throw, which feeAmount catches.
test.each([
  ['12345', 'USD', 2, '$123.45'],
  [5000, 'JPY', 0, '¥5,000'],
  ['12345', 'USD', null, '12345 USD'],
  ['-5', 'USD', 2, '-5 USD'],
  ['5', 'USD', 5, '5 USD'],
  ['a few', 'USD', 2, 'a few USD'],
])('a fee of %s %s with %s digits reads %s', (minor, currency, exponent, text) =>
  expect(feeAmount(minor, currency, exponent)).toBe(text),
);

test('the bar weighs Core against what else is on', () => {
  const line = (core: boolean, enabled: boolean, lineTotalMonthly: number | string) => ({
    core,
    enabled,
    lineTotalMonthly,
  });
  // The text free counts as 0, and the 9 is left out because its line is neither Core nor enabled.
  const lines = [line(true, true, '12'), line(false, true, 2.5), line(false, true, 'free'), line(false, false, 9)];
  expect(billShares({ lines } as BillingEstimate)).toEqual({ core: 12, optional: 2.5 });
});

test('an allowance fills up and never runs over', () => {
  const share = (usedEmails: number, includedEmails: number) => allowanceShare({ usedEmails, includedEmails });
  // 9 of 4 would be 2.25 and is capped at 1; 9 of 0 gives 0 instead of dividing by zero.
  expect([share(1, 4), share(9, 4), share(9, 0)]).toEqual([0.25, 1, 0]);
  const overage = { catalogUsd: '$0.50', converted: null, currency: 'GBP' };
  expect(overageText(overage)).toBe('$0.50 catalog, waiting for a book rate in GBP');
  expect(overageText({ ...overage, converted: '0.40' })).toBe('0.40 GBP');
});

test('the billing contact is sent cleaned', () => {
  const contact = {
    billingEmail: ' ',
    alternateEmail: ' a@b.test ',
    billingCountry: 'in',
    billingStateCode: '',
    currency: '',
  };
  // An empty currency adds no key at all, unlike the other blank fields, which become null.
  expect(readContact(contact)).toEqual({
    billingEmail: null,
    alternateEmail: 'a@b.test',
    billingCountry: 'IN',
    billingStateCode: null,
  });
});
