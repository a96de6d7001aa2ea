import { describe, expect, test } from 'vitest';

import type { MeetRoom } from '@/shared/meet';

import {
  deviceHint,
  formatDuration,
  formatMeetClock,
  formatMeetDayHeading,
  formatMeetLongDay,
  formatMeetWhen,
  isInCurrentWeek,
  isMeetJoinCode,
  meetDateBadge,
  meetWhenLine,
  relativeDayPhrase,
} from './format';

test.each([
  [' ABC-defg-Hij ', true],
  ['abc-defg-hi', false],
  ['abc_defg_hij', false],
  ['abc-defg-hij-klm', false],
  ['https://quorvane.test/meet/r/abc-defg-hij', false],
])('"%s" as a code: %s', (text, isCode) => expect(isMeetJoinCode(text)).toBe(isCode));

test.each([
  ['2024-03-05T00:05:00', '12:05 AM'],
  ['2024-03-05T12:00:00', '12:00 PM'],
  ['2024-03-05T13:30:00', '1:30 PM'],
  ['soon', ''],
])('the clock at %s is "%s"', (when, clock) => expect(formatMeetClock(when)).toBe(clock));

test('days are named in English wherever the phone is', () => {
  const when = '2024-03-05T09:00:00';
  expect(formatMeetLongDay(when)).toBe('Tuesday 5 March');
  expect(formatMeetDayHeading(when)).toBe('TUESDAY, 5 MARCH');
  expect(meetDateBadge(when)).toEqual({ dow: 'TUE', day: '5' });
  expect(meetDateBadge('soon')).toEqual({ dow: '—', day: '—' });
  expect(formatMeetWhen('soon')).toBe('soon');
});

test.each([
  [null, '—'],
  [-1, '—'],
  [0, '0:00'],
  [59, '0:59'],
  [65, '1:05'],
  [3600, '1h 0m'],
  [3725, '1h 2m'],
])('%s seconds last "%s"', (seconds, length) => expect(formatDuration(seconds)).toBe(length));

describe('seen from a day', () => {
  test.each([
    ['2024-03-04T23:59:00', '2024-03-05T00:01:00', 'yesterday'],
    ['2024-03-05T23:00:00', '2024-03-05T00:01:00', 'today'],
    ['2024-03-06T00:00:00', '2024-03-05T23:59:00', 'tomorrow'],
    ['2024-03-07T09:00:00', '2024-03-05T23:59:00', 'in 2 days'],
    ['2024-03-02T09:00:00', '2024-03-05T00:00:00', '3 days ago'],
  ])('%s is for %s %s', (when, now, phrase) => expect(relativeDayPhrase(when, new Date(now))).toBe(phrase));

  // The 10th of March 2024 is a Sunday.
  test.each([
    ['2024-03-04T00:00:00', '2024-03-10T12:00:00', true],
    ['2024-03-11T00:00:00', '2024-03-10T12:00:00', false],
    ['2024-03-10T23:59:00', '2024-03-11T00:00:00', false],
    [null, '2024-03-11T00:00:00', false],
  ])('%s is in the week of %s: %s', (when, now, isIn) => expect(isInCurrentWeek(when, new Date(now))).toBe(isIn));

  test('a room says when it begins, if that is planned, and who hosts it', () => {
    const room = { hostName: 'Nora', scheduledStartAt: null } as MeetRoom;
    const now = new Date('2024-03-05T09:00:00');
    expect(meetWhenLine(room, now)).toBe('host Nora');
    const planned = { ...room, scheduledStartAt: '2024-03-06T15:00:00' };
    expect(meetWhenLine(planned, now)).toBe('3:00 PM · tomorrow · host Nora');
  });
});

test('the lobby says how one will be seen and heard', () => {
  const hints = [true, false].flatMap((mic) => [true, false].map((cam) => deviceHint(mic, cam)));
  expect(hints).toEqual(['Mic and camera on', 'Camera off', 'Muted', 'You will join muted with camera off']);
});
