import { expect, test } from 'vitest';

import { withPlainDay } from './typedDay';

test.each([
  // A typed text, its meaning where the day comes first, and where the month does.
  ['31/01/2027', '2027-01-31', '2027-01-31'],
  ['01/31/2027', '2027-01-31', '2027-01-31'],
  ['3/5/27', '2027-05-03', '2027-03-05'],
  ['11/21/61', '1961-11-21', '1961-11-21'],
  ['1/1/30', '1930-01-01', '1930-01-01'],
  ['1/2/2027 9:05 PM', '2027-02-01 9:05 PM', '2027-01-02 9:05 PM'],
  ['3.5.2027', '2027-05-03', '2027-03-05'],
  ['31/02/2027', '31/02/2027', '31/02/2027'],
  ['20-30-40', '20-30-40', '20-30-40'],
  ['10-11-12', '10-11-12', '10-11-12'],
  ['1/2', '1/2', '1/2'],
])('%s is %s in Britain and %s in America', (typed, there, here) =>
  expect([withPlainDay(typed, true), withPlainDay(typed, false)]).toEqual([there, here]),
);
