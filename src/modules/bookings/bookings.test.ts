import { expect, test } from 'vitest';

import { dayText } from '@/shared/basics/days';
import { type BookingPage, type BookingService, bookingMoney, monthCells, type ReminderStep } from '@/shared/bookings';

import { placed } from './appointments/grid';
import { nextOf, staffOf, visibleOf } from './appointments/week';
import { addAfternoon, dayOff, setRange, switchDay, wrongDay } from './availability/hours';
import { barWidth } from './bars';
import { monday, when } from './format';
import { NOBODY, requestOf } from './guest/request';
import { choices, noticeLabel, withCurrent } from './options';
import { pageSummary } from './pages/summary';
import { previewOf, stepTitle } from './reminders';
import { centsOf, typedAmount } from './services/amounts';
import { addQuestion, emptyService } from './services/draft';

const service: BookingService = {
  ...emptyService(),
  id: 's',
  durationMin: 45,
  locationKind: 'onsite',
  priceCents: 2000,
};

test.each([
  [undefined, 'USD', 'Free'],
  [2000, 'USD', '$20'],
  [1250, 'USD', '$12.50'],
  [1999, '?', '19.99 ?'],
])('%s cents of %s read %s', (cents, currency, text) => expect(bookingMoney(cents, currency)).toBe(text));

test.each([
  ['12.50', 1250],
  ['12,5', 1250],
  ['', 0],
  ['1,250', Number.NaN],
  ['twelve', Number.NaN],
  ['-1', Number.NaN],
])('a typed amount of "%s" is %d cents', (typed, cents) => expect(centsOf(typed)).toBe(cents));

test('an amount opens as a plain number', () => expect([1250, 0].map(typedAmount)).toEqual(['12.5', '0']));

test.each([
  [0, 'No minimum notice'],
  [60, '1 hour'],
  [120, '2 hours'],
  [90, '90 minutes'],
  [1440, '24 hours'],
  [2880, '2 days'],
])('%d minutes of notice are "%s"', (minutes, label) => expect(noticeLabel(minutes)).toBe(label));

test('a value that is not on offer stands among the others', () => {
  expect(withCurrent([15, 30, 45], 20)).toEqual([15, 20, 30, 45]);
  expect(choices([15, 30], 30, String)).toHaveLength(2);
});

test('a week begins on Monday, and so does the grid of a month', () => {
  expect(dayText(monday(new Date(2027, 0, 3, 12)))).toBe('2026-12-28');
  expect(dayText(monday(new Date(2027, 0, 4, 23, 30)))).toBe('2027-01-04');
  expect(monthCells(new Date(2027, 1, 9))).toHaveLength(28);
  expect(monthCells(new Date(2027, 7, 1)).slice(5, 7)).toEqual([null, '2027-08-01']);
  expect(when('soon')).toBe('soon');
});

const day = new Date(2027, 0, 4);
const at = (hours: number) => new Date(2027, 0, 4, 0, hours * 60).toISOString();
const ALONE = { left: '0%', right: '0%' };
test.each([
  ['before the first hour', [[7, 9]], [{ top: 0, height: 42, ...ALONE }]],
  ['for a quarter', [[10, 10.25]], [{ top: 88, height: 28, ...ALONE }]],
  ['past the last hour', [[17.5, 18.5]], [{ top: 412, height: 28, ...ALONE }]],
  ['in the evening', [[18, 19]], []],
  [
    'at one hour, side by side',
    [
      [11, 12],
      [10, 12],
    ],
    [
      { top: 88, height: 86, left: '0%', right: '50%' },
      { top: 132, height: 42, left: '50%', right: '0%' },
    ],
  ],
])('appointments have their places on the grid: %s', (_, times, places) => {
  const items = times.map(([start = 0, end = 0]) => ({ startAt: at(start), endAt: at(end) }));
  expect(placed(items, day).map(({ where }) => where)).toEqual(places);
});

test('cancelled appointments show nowhere, and four come next', () => {
  const one = (id: number, status: 'confirmed' | 'cancelled', staffId = 'a') =>
    ({ id: `${id}`, status, staffId, staffName: staffId, startAt: at(9 + id) }) as never;
  const week = [one(0, 'cancelled', 'b'), ...[1, 2, 3, 4, 5, 6].map((id) => one(id, 'confirmed'))];
  expect(staffOf(week).map(([id]) => id)).toEqual(['b', 'a']);
  expect(visibleOf(week, 'b')).toEqual([]);
  expect(nextOf(visibleOf(week, 'all'), new Date(at(11))).map(({ id }) => id)).toEqual(['2', '3', '4', '5']);
});

test('a day is switched on with usual hours, and gets an afternoon', () => {
  const week = [{ weekday: 2, ranges: [] }];
  const on = switchDay(week, 2, true);
  expect(on).toEqual([{ weekday: 2, ranges: [{ start: '09:00', end: '17:00' }] }]);
  expect(addAfternoon(on, 2)[0]?.ranges).toHaveLength(2);
  expect(switchDay(addAfternoon(on, 2), 2, false)).toEqual(week);
  const typed = (start: string) => wrongDay(setRange(on, 2, 0, { start }));
  expect([typed('09:30'), typed('9'), typed('18:00')]).toEqual([undefined, 2, 2]);
});

test.each([
  [' 2027-12-24 ', { date: '2027-12-24', kind: 'off' }],
  ['2027-03-31', { date: '2027-03-31' }],
  ['2027-03-30', '2027-03-30 is over.'],
  ['2027-15-02', 'no calendar has 2027-15-02.'],
  ['24.12.2027', 'a day off uses YYYY-MM-DD.'],
])('on the last day of March, the day off %o is %o', (typed, day) => {
  const added = dayOff(typed, '2027-03-31');
  expect(added).toEqual(typeof day === 'string' ? day : expect.objectContaining(day));
});

test('a page says what it offers first, or what it is', () => {
  const page = { serviceIds: ['s'], description: '' } as unknown as BookingPage;
  expect(pageSummary(page, [service])).toBe('45 min · $20 · Customer site');
  expect(pageSummary(page, [{ ...service, depositCents: 500 }])).toContain('$5 deposit');
  expect(pageSummary(page, [])).toBe('No service on this page yet');
});

test('each question of a service has a key of its own, and each answer goes to its question', () => {
  const questions = addQuestion(addQuestion([]).map((question) => ({ ...question, key: 'q2' })));
  expect(questions.map(({ key }) => key)).toEqual(['q2', 'q3']);
  const guest = { ...NOBODY, name: ' Ida ', phone: ' ', answers: { 's q2': 'Harbour', 'other q3': 'Meadow' } };
  const slot = { startAt: at(9), staffId: 'a', staffName: 'A' };
  expect(requestOf({ ...service, questions }, slot, guest, 'UTC')).toMatchObject({
    guestName: 'Ida',
    guestPhone: null,
    payMethod: null,
    intake: [{ value: 'Harbour' }, { value: '' }],
  });
});

test('a reminder says when it goes out, and shows itself with sample words', () => {
  const step = {
    kind: 'review',
    channel: 'email',
    offsetMin: 60,
    subject: 'Hi',
    body: '{name}, {name}: {where}',
  } as ReminderStep;
  expect([0, -1440, 60].map((offsetMin) => stepTitle({ ...step, offsetMin }))).toEqual([
    'review · Immediately',
    'review · 1440 min before',
    'review · 60 min after',
  ]);
  expect(previewOf([step, { ...step, kind: 'reminder', subject: 'Soon' }]).subject).toBe('Soon');
  expect(previewOf([step]).body).toBe('there, there: the location');
  expect(previewOf([])).toEqual({ subject: '', body: '' });
});

test('bars leave room for their numbers', () =>
  expect([0, 5, 10].map((count) => barWidth(count, [0, 5, 10]))).toEqual([8, 50, 70]));
