import { dayText, isDate } from '@/shared/basics/days';
import type { StaffAvailability } from '@/shared/bookings';

export type Weekly = StaffAvailability['weekly'];
type Range = Weekly[number]['ranges'][number];

/** Weekdays in the order in which people read them. */
export const MONDAY_FIRST = [1, 2, 3, 4, 5, 6, 0];

const MORNING_AND_ON: Range = { start: '09:00', end: '17:00' };
const AFTERNOON: Range = { start: '13:00', end: '17:00' };

const change = (weekly: Weekly, weekday: number, to: (ranges: Range[]) => Range[]) =>
  weekly.map((day) => (day.weekday === weekday ? { ...day, ranges: to(day.ranges) } : day));

export const switchDay = (weekly: Weekly, weekday: number, on: boolean) =>
  change(weekly, weekday, () => (on ? [MORNING_AND_ON] : []));

export const addAfternoon = (weekly: Weekly, weekday: number) =>
  change(weekly, weekday, (ranges) => [...ranges, AFTERNOON]);

export const setRange = (weekly: Weekly, weekday: number, position: number, times: Partial<Range>) =>
  change(weekly, weekday, (ranges) =>
    ranges.map((range, index) => (index === position ? { ...range, ...times } : range)),
  );

/** The first weekday whose times are none, or end before they start. */
export const wrongDay = (weekly: Weekly) =>
  weekly.find(({ ranges }) =>
    ranges.some(({ start, end }) => ![start, end].every((time) => /^\d{2}:\d{2}$/.test(time)) || end < start),
  )?.weekday;

/** A typed day off, or why it is none. One in the past would be kept for nothing. */
export function dayOff(typed: string, today = dayText(new Date())): StaffAvailability['overrides'][number] | string {
  const date = typed.trim();
  if (!/^\d{4}-\d{2}-\d{2}$/.test(date)) return 'a day off uses YYYY-MM-DD.';
  if (!isDate(date)) return `no calendar has ${date}.`;
  return date < today ? `${date} is over.` : { date, kind: 'off', start: null, end: null, reason: '' };
}
