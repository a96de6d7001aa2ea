import { afterEach, expect, test, vi } from 'vitest';

import { dateFrom, formatDate, isDate } from './days';

afterEach(() => void vi.unstubAllEnvs());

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

test('whoever travels reads the time of the place', () => {
  const hourIn = (zone: string) => {
    vi.stubEnv('TZ', zone);
    return formatDate(new Date('2027-01-05T12:00Z'), { hour: '2-digit' }, 'en-GB');
  };
  expect(['Europe/London', 'Asia/Tokyo', 'Europe/London'].map(hourIn)).toEqual(['12', '21', '12']);
});
