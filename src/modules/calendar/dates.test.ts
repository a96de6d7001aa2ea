import { afterAll, describe, expect, test } from 'vitest';

import {
  addDays,
  addMonths,
  dayKey,
  daysBetween,
  endOfWeek,
  monthGridDays,
  startOfWeek,
  stepMonth,
  timesIn,
  weekDays,
} from './dates';
import { startForNew } from './edit/draft';
import { queryRangeFor, rangeForView, rangesFor } from './views';

const zone = process.env.TZ;
afterAll(() => {
  process.env.TZ = zone;
});

const text = (date: Date) => date.toLocaleString('sv-SE');

test('where the clocks skip a midnight, the days after it begin at midnight again', () => {
  process.env.TZ = 'America/Santiago';
  const days = weekDays(new Date('2024-09-11T15:00'));
  expect(days.map((day) => day.getHours())).toEqual([1, 0, 0, 0, 0, 0, 0]);
  expect(startForNew(days[0] ?? new Date()).getHours()).toBe(9);
});

test('a time that the clocks leave out is not offered', () => {
  process.env.TZ = 'Europe/Berlin';
  const offered = (day: string, hour: number) => timesIn(new Date(`${day}T10:00`), hour, [0, 30]).map(text);
  expect(offered('2024-03-31', 2)).toEqual([]);
  expect(offered('2024-03-31', 3)).toEqual(['2024-03-31 03:00:00', '2024-03-31 03:30:00']);
  expect(offered('2024-10-27', 2)).toHaveLength(2);
});

// The clocks change in New York on 10 March 2024 and in London on 31 March; Kolkata is half an hour off.
describe.each(['America/New_York', 'Europe/London', 'Asia/Kolkata'])('in %s', (TZ) => {
  const at = (time: string) => {
    process.env.TZ = TZ;
    return new Date(time);
  };

  test('a week begins on Sunday', () => {
    expect(text(startOfWeek(at('2024-03-10T15:00')))).toBe('2024-03-10 00:00:00');
    expect(text(startOfWeek(at('2024-03-16T23:59')))).toBe('2024-03-10 00:00:00');
    expect(text(endOfWeek(at('2024-03-31T00:00')))).toBe('2024-04-06 23:59:59');
  });

  test('a step of days keeps the clock time', () => {
    expect(text(addDays(at('2024-03-09T09:30'), 1))).toBe('2024-03-10 09:30:00');
    expect(text(addDays(at('2024-04-01T09:30'), -2))).toBe('2024-03-30 09:30:00');
    expect(daysBetween(at('2024-03-09T23:30'), at('2024-04-01T00:30'))).toBe(23);
  });

  test('a month is covered by six whole weeks', () => {
    const march = monthGridDays(at('2024-03-15T12:00'));
    expect(new Set(march.map(dayKey)).size).toBe(42);
    expect(new Set(march.map((day) => day.getHours()))).toEqual(new Set([0]));
    const february = monthGridDays(at('2015-02-10T12:00'));
    expect([february[0], february[28]].map((day) => day && dayKey(day))).toEqual(['2015-1-1', '2015-2-1']);
  });

  test.each([
    ['2024-01-31T08:00', 1, '2024-03-02 00:00:00', '2024-02-29 00:00:00'],
    ['2023-01-31T08:00', 1, '2023-03-03 00:00:00', '2023-02-28 00:00:00'],
    ['2024-05-15T14:30', 1, '2024-06-15 00:00:00', '2024-06-15 00:00:00'],
    ['2024-03-31T08:00', -1, '2024-03-02 00:00:00', '2024-02-29 00:00:00'],
  ])('%s and %i month', (from, months, added, stepped) => {
    expect(text(addMonths(at(from), months))).toBe(added);
    expect(text(stepMonth(at(from), months))).toBe(stepped);
  });

  test('every view loads its month and what comes up from today on, and the schedule two months more', () => {
    const local = ({ from, to }: { from: string; to: string }) => [text(new Date(from)), text(new Date(to))];
    const anchor = at('2024-03-20T10:00');
    const grid = ['2024-02-25 00:00:00', '2024-04-06 23:59:59'];
    expect(local(queryRangeFor('day', anchor))).toEqual(grid);
    expect(local(queryRangeFor('month', anchor))).toEqual(grid);
    expect(local(rangeForView('schedule', anchor))).toEqual(['2024-03-20 00:00:00', '2024-05-19 23:59:59']);
    expect(local(queryRangeFor('schedule', anchor))).toEqual([grid[0], '2024-05-19 23:59:59']);

    const ahead = ['2024-03-01 00:00:00', '2024-04-30 23:59:59'];
    const loaded = (shown: string) => rangesFor('month', at(shown), at('2024-03-01T10:00')).map(local);
    expect(loaded('2024-03-20T10:00')).toEqual([[grid[0], ahead[1]]]);
    expect(loaded('2024-05-20T10:00')).toEqual([[ahead[0], '2024-06-08 23:59:59']]);
    expect(loaded('2025-03-20T10:00')).toEqual([['2025-02-23 00:00:00', '2025-04-05 23:59:59'], ahead]);
  });
});
