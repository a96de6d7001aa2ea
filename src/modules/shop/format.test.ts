import { expect, test } from 'vitest';

import { formatWhen, gstinOk, readyCount, stepsHeadline } from './format';

test.each([
  [0, false, 'Ready to open the shop'],
  [1, false, 'One step from opening the shop'],
  [2, false, 'Two steps from opening the shop'],
  [3, false, '3 steps from opening the shop'],
  [5, true, 'The shop is open'],
])('%d steps, published %o: %s', (remaining, published, headline) =>
  expect(stepsHeadline(remaining, published)).toBe(headline),
);

test.each([
  [' ', true],
  [' 33abcde1234f1z5 ', true],
  ['33ABCDE1234F1Z', false],
  ['33ABCDE1234F1Y5', false],
])('the tax number %o: %o', (text, ok) => expect(gstinOk(text)).toBe(ok));

test('a moment has a day and a time, and what is none has nothing', () => {
  expect(formatWhen('2027-03-04T14:05:00Z')).toBe('Mar 4, 2:05 PM');
  expect([formatWhen(), formatWhen(''), formatWhen('soon')]).toEqual(['', '', '']);
});

test('the checks that have passed are counted', () =>
  expect(
    readyCount({
      legalName: true,
      currencyEnabled: false,
      country: true,
      supportEmail: true,
      hostnameVerified: false,
      hasProduct: false,
      policies: false,
    }),
  ).toBe(3));
