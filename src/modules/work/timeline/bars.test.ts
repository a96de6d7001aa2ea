/*
 * Checks the arithmetic of the timeline: which days a bar covers, how wide the chart gets, which
 * dates stand over it and when an item is late. The expected values are local dates in March 2025,
 * built by the same small helpers.
 */
import { expect, test } from 'vitest';

import type { StatusCategory, WorkItem } from '@/shared/projects';

import { barsOf, isLate, placeOf, stretchOf, ticksOf } from './bars';

const item = (startDate?: string, dueDate?: string, statusCategory?: StatusCategory) =>
  ({ key: 'PIER-1', startDate, dueDate, statusCategory }) as WorkItem;
/**
 * Months count from zero, so 2 is March.
 */
const day = (date: number, hours = 0) => new Date(2025, 2, date, hours);

// A bar ends at the midnight after its due day. In the last case the due day ends on the 6th,
// before the start on the 9th, and the two ends change places.
test.each<[string | undefined, string | undefined, Date, Date]>([
  ['2025-03-03', '2025-03-05', day(3), day(6)],
  [undefined, '2025-03-05', day(5), day(6)],
  ['2025-03-03', undefined, day(3), day(4)],
  ['2025-03-09', '2025-03-05', day(6), day(9)],
])('from %s to %s a bar covers whole days', (startDate, dueDate, start, end) =>
  expect(barsOf([item(startDate, dueDate)])).toMatchObject([{ start, end }]),
);

test('what has no date, or one that nobody can read, has no bar; the earliest bar comes first', () => {
  const items = [item(), item('soon'), item('2025-03-09'), item('2025-03-03')];
  expect(barsOf(items).map(({ start }) => start.getDate())).toEqual([3, 9]);
});

test('the chart shows a week at least, and a day more on both sides', () => {
  const [single] = [barsOf([item(undefined, '2025-03-05')])];
  const week = stretchOf(single, 'weeks');
  // The bar lasts from the 5th to the 6th. A day more on both sides gives the 4th to the 7th,
  // which is then stretched to seven days.
  expect(week).toEqual({ origin: day(4), end: day(11), width: 640 });
  expect([placeOf(day(4), week), placeOf(day(11), week)]).toEqual([0, 100]);
  expect(placeOf(day(5), week)).toBeCloseTo(100 / 7);

  const widthOf = (dueDate: string) => stretchOf(barsOf([item('2025-03-03', dueDate)]), 'days').width;
  // Ten days at 64 would be 640 and are raised to 1400, thirty days make 1920, and the mistyped
  // year is held at the widest.
  expect(['2025-03-10', '2025-03-30', '9025-03-30'].map(widthOf)).toEqual([1400, 1920, 32_000]);
});

test('as many dates stand over the chart as there is room for', () => {
  const datesOf = (dueDate: string, scale: 'weeks' | 'days') => {
    const stretch = stretchOf(barsOf([item('2025-03-03', dueDate)]), scale);
    return ticksOf(stretch, scale).map((tick) => `${tick.getMonth() + 1}-${tick.getDate()}`);
  };
  // The stretch begins on Sunday the 2nd, so the first Monday is the 3rd.
  expect(datesOf('2025-03-20', 'weeks')).toEqual(['3-3', '3-10', '3-17']);
  expect(datesOf('2025-03-05', 'days')).toEqual(['3-3', '3-4', '3-5', '3-6', '3-7', '3-8']);
  // About 735 days on a width of 640 leave some 6 for a week. A date needs 60, so only every tenth
  // week gets one.
  expect(datesOf('2027-03-05', 'weeks').length).toBeLessThanOrEqual(11);
});

// Lateness counts in days, not hours: what is due on the 5th is still in time at eleven that
// evening.
test.each<[string, StatusCategory, boolean]>([
  ['2025-03-04', 'todo', true],
  ['2025-03-04', 'done', false],
  ['2025-03-05', 'todo', false],
])('on the evening of the 5th, what was due on %s and is %s is late: %s', (dueDate, category, late) =>
  expect(isLate(item(undefined, dueDate, category), day(5, 23))).toBe(late),
);
