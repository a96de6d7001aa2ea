/*
 * Checks which starts freeTimes offers for a given diary, without a server or a store. Each case
 * changes a few fields of RESTED; timesOf runs freeTimes for a service of 60 minutes and writes
 * the results in UTC, and clocks keeps only the time of day. Hours in a diary are those of its own
 * time zone, so expected times can differ from the hours entered.
 */
import { expect, test } from 'vitest';

import { type Diary, freeTimes } from './freeTimes';

const at = (time: string) => Date.parse(time);
const everyDay = (...ranges: [string, string][]) =>
  [0, 1, 2, 3, 4, 5, 6].map((weekday) => ({ weekday, ranges: ranges.map(([start, end]) => ({ start, end })) }));

const RESTED: Diary = {
  bookable: true,
  timezone: 'Europe/London',
  weekly: everyDay(['09:00', '12:00']),
  overrides: [],
  bufferMin: 0,
  minNoticeMin: 0,
  windowDays: 60,
  dailyLimit: 8,
  busy: [],
  booked: [],
};

type Case = Partial<Diary> & { day?: string; to?: string; now?: string; bufferMin?: number; after?: number };
/**
 * Two buffers meet here: bufferMin belongs to the person's diary, after to the service.
 */
const timesOf = ({ day = '2027-02-01', to = day, now = '2027-01-31T12:00Z', after = 0, ...diary }: Case) =>
  freeTimes({ ...RESTED, ...diary }, { durationMin: 60, bufferMin: after, from: day, to, now: at(now) }).map((time) =>
    new Date(time).toISOString().slice(5, 16).replace('T', ' '),
  );
const clocks = (about: Case) => timesOf(about).map((time) => time.slice(6));

const span = (start: string, end: string) => ({ start: at(`2027-02-01T${start}Z`), end: at(`2027-02-01T${end}Z`) });
/**
 * Starts come every half hour, and 11:00 is the last from which 60 minutes still fit before 12:00.
 */
const ALL = ['09:00', '09:30', '10:00', '10:30', '11:00'];
const change = (kind: 'off' | 'hours', start: string | null = null, end: string | null = null) => ({
  overrides: [{ date: '2027-02-01', kind, start, end, reason: '' }],
});

// Limits between two starts lead to the next half hour. After an appointment that ends at 10:00,
// buffers of 5 and 20 minutes give 10:20 and so 10:30; a notice of 90 minutes at 08:20 gives 09:50
// and so 10:00.
test.each<[string, Case, string[]]>([
  ['a free morning', {}, ALL],
  ['hours that overlap, once', { weekly: everyDay(['10:00', '12:00'], ['09:00', '11:00']) }, ALL],
  [
    'hours that no clock shows',
    { weekly: everyDay(['25:99', '26:00'], ['12:00', '09:00'], ['10:00', '11:00']) },
    ['10:00'],
  ],
  ['a day off', change('off'), []],
  ['other hours on one day', change('hours', '15:00', '16:00'), ['15:00']],
  ['a meeting', { busy: [span('10:00', '10:30')] }, ['09:00', '10:30', '11:00']],
  [
    'a meeting, with a service that needs time afterwards',
    { busy: [span('10:15', '10:30')], after: 30 },
    ['10:30', '11:00'],
  ],
  ['an appointment', { booked: [{ ...span('10:00', '11:00'), bufferMin: 0 }] }, ['09:00', '11:00']],
  [
    'the longer of two buffers',
    { booked: [{ ...span('09:00', '10:00'), bufferMin: 5 }], bufferMin: 20 },
    ['10:30', '11:00'],
  ],
  [
    'a buffer before the next appointment',
    { booked: [{ ...span('11:00', '12:00'), bufferMin: 0 }], after: 30 },
    ['09:00', '09:30'],
  ],
  ['a full day', { booked: [{ ...span('09:00', '10:00'), bufferMin: 0 }], dailyLimit: 1 }, []],
  ['notice', { now: '2027-02-01T08:20Z', minNoticeMin: 90 }, ['10:00', '10:30', '11:00']],
  ['somebody who cannot be booked', { bookable: false }, []],
])('%s', (_, about, times) => expect(clocks(about)).toEqual(times));

test('the window and the days asked for are days of the person who serves', () => {
  // Noon UTC on 31 January is 01:00 on 1 February in Auckland, so that day's only hour is over.
  // The window of one day leaves 2 February, whose midnight is 11:00 UTC on the first.
  const about = { weekly: everyDay(['00:00', '01:00']), timezone: 'Pacific/Auckland', windowDays: 1 };
  // In that zone it is the first of February already.
  expect(timesOf({ ...about, day: '2027-01-01', to: '2027-12-31' })).toEqual(['02-01 11:00']);
  expect(timesOf({ ...about, day: '2027-02-01' })).toEqual([]);
});

// On 28 March London's 00:00 to 03:00 lasts two hours and gives three starts; on 31 October 01:00
// to 03:00 lasts three and gives five. New York skips 02:30 on 14 March, so the hours begin at
// 03:30, which is 07:30 UTC.
test.each([
  ['in winter', '2027-03-27', 'Europe/London', ['09:00', '12:00'], ALL],
  ['after the clocks went forward', '2027-03-28', 'Europe/London', ['09:00', '10:00'], ['08:00']],
  ['over the hour that is missing', '2027-03-28', 'Europe/London', ['00:00', '03:00'], ['00:00', '00:30', '01:00']],
  ['from a time that is skipped', '2027-03-14', 'America/New_York', ['02:30', '04:30'], ['07:30']],
  [
    'over the hour that comes twice',
    '2027-10-31',
    'Europe/London',
    ['01:00', '03:00'],
    ['00:00', '00:30', '01:00', '01:30', '02:00'],
  ],
  ['after the clocks went back', '2027-10-31', 'Europe/London', ['09:00', '10:00'], ['09:00']],
])('hours %s', (_, day, timezone, hours, times) =>
  expect(
    clocks({ day, now: `${day.slice(0, 7)}-01T00:00Z`, timezone, weekly: everyDay(hours as [string, string]) }),
  ).toEqual(times),
);
