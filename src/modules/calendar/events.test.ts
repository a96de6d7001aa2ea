import { expect, test } from 'vitest';

import type { CalendarEvent } from '@/shared/calendar';

import { comingUp, eventsBetween, eventsOnDay, goesOnInto, toneOf } from './events';
import { durationPhrase, formatDuration, formatRangeTitle, formatWhen, hourLabel, initials } from './format';
import { monthStretch } from './home/monthStretch';
import { hourWindow, layoutDay } from './timeGrid';

/** An event of 14 May 2024, from one time to another, or to one of the next day. */
const event = (start: string, end = start, about: Partial<CalendarEvent> = {}) => {
  const time = (clock: string) => (clock.includes('T') ? clock : `2024-05-14T${clock}:00.000Z`);
  return { id: start, startAt: time(start), endAt: time(end), ...about } as CalendarEvent;
};
const NEXT_DAY = '2024-05-15T00:30:00.000Z';
const now = new Date('2024-05-14T12:00:00Z');
const ids = (events: CalendarEvent[]) => events.map(({ id }) => id);

test.each([
  ['nothing', [], { start: 8, end: 18, clipped: true }],
  ['an all-day event', [event('05:00', '06:00', { allDay: true })], { start: 8, end: 18, clipped: true }],
  ['07:30 to 08:15', [event('07:30', '08:15')], { start: 7, end: 18, clipped: false }],
  ['22:00 to the next day', [event('22:00', NEXT_DAY)], { start: 8, end: 24, clipped: false }],
  ['17:00 without an end', [event('17:00')], { start: 8, end: 18, clipped: true }],
  ['18:00 without an end', [event('18:00')], { start: 8, end: 19, clipped: false }],
  ['17:30 to 18:01', [event('17:30', '18:01')], { start: 8, end: 19, clipped: false }],
])('the hours shown for %s', (_, events, hours) => expect(hourWindow(events)).toEqual(hours));

test('what began the evening before goes on in a day, and what begins in it does not', () => {
  const day = { from: '2024-05-15T00:00:00.000Z', to: '2024-05-15T23:59:59.999Z' };
  const begun = [event('22:00', NEXT_DAY), event('22:00', day.from), event(day.from, NEXT_DAY)];
  expect(begun.map((one) => goesOnInto([one], day))).toEqual([true, false, false]);
});

const places = (...events: CalendarEvent[]) =>
  layoutDay(events, 8, 18).map(({ top, height, lane, lanes }) => [top, height, lane, lanes]);

test.each([
  [
    'one after the other',
    [event('10:00', '11:00'), event('09:00', '10:00')],
    [
      [58, 58, 0, 1],
      [116, 58, 0, 1],
    ],
  ],
  [
    'a chain',
    [event('09:00', '10:00'), event('09:30', '10:30'), event('10:00', '11:00')],
    [
      [58, 58, 0, 2],
      [87, 58, 1, 2],
      [116, 58, 0, 2],
    ],
  ],
  [
    'three, of which one goes on beside others',
    [
      event('08:00', '13:00'),
      event('08:00', '09:00'),
      event('08:00', '09:00'),
      event('12:00', '15:00'),
      event('14:00', '16:00'),
    ],
    [
      [0, 290, 0, 3],
      [0, 58, 1, 3],
      [0, 58, 2, 3],
      [232, 174, 1, 3],
      [348, 116, 0, 3],
    ],
  ],
  [
    'ten minutes',
    [event('08:00', '08:10'), event('08:10', '09:10')],
    [
      [0, 28, 0, 1],
      [58 / 6, 58, 0, 1],
    ],
  ],
  [
    'no end',
    [event('08:00'), event('08:30', '09:30')],
    [
      [0, 46, 0, 2],
      [29, 58, 1, 2],
    ],
  ],
  ['past midnight', [event('16:00', NEXT_DAY)], [[464, 116, 0, 1]]],
])('events of a day: %s', (_, events, expected) => expect(places(...events)).toEqual(expected));

test('an event past midnight belongs to both days, and has the tone of the first; one until midnight to the first', () => {
  expect(eventsOnDay([event('23:00', '2024-05-15T00:00:00.000Z')], new Date(2024, 4, 15))).toEqual([]);
  const night = event('23:00', '2024-05-15T01:00:00.000Z');
  expect([13, 14, 15, 16].map((day) => eventsOnDay([night], new Date(2024, 4, day)).length)).toEqual([0, 1, 1, 0]);
  expect([13, 14, 15].map((day) => toneOf(night, new Date(2024, 4, day, 23)))).toEqual(['upcoming', 'today', 'past']);
});

test('a whole day from further east stands on its day, after the meetings of the day before', () => {
  const holiday = event('15:00', '2024-05-15T14:59:59.999Z', { id: 'holiday', allDay: true, timezone: 'Asia/Tokyo' });
  const list = [holiday, event('16:00', '17:00')];
  expect(ids(comingUp(list, now))).toEqual(['16:00', 'holiday']);
  expect(ids(eventsBetween(list, now, new Date(NEXT_DAY)))).toEqual(['16:00', 'holiday']);
});

test('what comes up begins now or later', () => {
  const events = ['c', 'b', 'a'].map((id) => event('12:00', '13:00', { id }));
  expect(ids(comingUp([event('11:59', '13:00'), ...events], now))).toEqual(['a', 'b']);
  expect(ids(comingUp(events, now, 'a'))).toEqual(['b', 'c']);
});

const last = (day: string, end = `2024-05-${day}T09:00:00.000Z`) => [event(`2024-05-${day}T08:00:00.000Z`, end)];
test.each([
  ['a month that is over', 3, [], undefined, undefined],
  ['an empty month', 4, [], 'Nothing is booked this month.', 14],
  ['an empty month to come', 5, [], 'Nothing is booked this month.', 1],
  ['a month with plans', 4, last('19'), 'Nothing is booked from May 20 to the end of the month.', 20],
  ['a month whose plans are over', 4, last('02'), 'Nothing is booked from May 14 to the end of the month.', 14],
  ['a month full to its last day', 4, last('31'), undefined, undefined],
  [
    'a month with a journey',
    4,
    last('19', '2024-05-23T09:00:00.000Z'),
    'Nothing is booked from May 24 to the end of the month.',
    24,
  ],
  [
    'a month with a night',
    4,
    last('19', '2024-05-20T00:00:00.000Z'),
    'Nothing is booked from May 20 to the end of the month.',
    20,
  ],
  [
    'a month that begins away',
    5,
    last('30', '2024-06-03T09:00:00.000Z'),
    'Nothing is booked from June 4 to the end of the month.',
    4,
  ],
])('the free rest of %s', (_, month, events, label, day) => {
  const stretch = monthStretch(new Date(2024, month, 3), events, now);
  expect([stretch?.label, stretch?.date.getDate()]).toEqual([label, day]);
});

// The spaces in clock times are narrow ones in newer locale data.
const plain = (text: string) => text.replace(/\s/g, ' ');
test.each([
  [formatWhen(event('09:00', '10:00'), now), 'Today, Tue May 14 · 9:00 AM – 10:00 AM'],
  [formatWhen(event('09:00'), now), 'Today, Tue May 14 · 9:00 AM'],
  [formatWhen(event('09:00', NEXT_DAY, { allDay: true }), new Date(2024, 4, 1)), 'Tue May 14 · All day'],
  [formatRangeTitle(new Date(2024, 4, 12), new Date(2024, 4, 18)), 'May 12 – May 18, 2024'],
  [formatRangeTitle(new Date(2024, 11, 29), new Date(2025, 0, 4)), 'Dec 29, 2024 – Jan 4, 2025'],
  [[0, 1, 12, 13, 24].map(hourLabel).join(), '12 AM,1 AM,12 PM,1 PM,12 AM'],
  [['', 'Organizer', 'front desk team', ' ada '].map(initials).join(), '?,OR,FT,AD'],
])('%s', (text, expected) => expect(plain(text)).toBe(expected));

const start = new Date(2024, 4, 14, 9);
const after = (minutes: number) => new Date(start.getTime() + minutes * 60_000);
test.each([
  [-30, 'Shown in your own time zone', '0 min'],
  [1, '1 minutes · shown in your own time zone', '1 min'],
  [60, '1 hour · shown in your own time zone', '1 h'],
  [90, '1 h 30 min · shown in your own time zone', '1 h 30 min'],
  [120, '2 hours · shown in your own time zone', '2 h'],
])('%i minutes', (minutes, phrase, short) =>
  expect([durationPhrase(start, after(minutes)), formatDuration(start, after(minutes))]).toEqual([phrase, short]),
);
