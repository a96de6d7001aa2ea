import { expect, test } from 'vitest';

import { dateFrom, isDate } from './days';

test('a day is that day on the phone, wherever it is, and a time is one moment', () => {
  expect(dateFrom('2025-03-31')).toEqual(new Date(2025, 2, 31));
  expect(dateFrom('2025-03-31T18:00:00Z').getTime()).toBe(Date.UTC(2025, 2, 31, 18));
});

test.each([
  ['2025-03-31', true],
  ['2025-03-31T18:00:00Z', true],
  ['2025-13-31', false],
  ['2025-02-29', false],
  ['31.3.2025', false],
  ['soon 1', false],
  ['', false],
])('"%s" names a date: %s', (text, names) => expect(isDate(text)).toBe(names));
