import { addDays, startOfDay } from '@/shared/basics/days';

export { addDays, daysBetween, startOfDay } from '@/shared/basics/days';

// All of these reckon in the phone's own time zone and give new dates. Weeks start on Sunday.

export function endOfDay(date: Date) {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), 23, 59, 59, 999);
}

export const startOfWeek = (date: Date) => addDays(startOfDay(date), -date.getDay());
export const endOfWeek = (date: Date) => endOfDay(addDays(startOfWeek(date), 6));

export const startOfMonth = (date: Date) => new Date(date.getFullYear(), date.getMonth(), 1);
export const endOfMonth = (date: Date) => endOfDay(new Date(date.getFullYear(), date.getMonth() + 1, 0));

/** The same day of another month, at midnight. A day that the month lacks runs over into the next one. */
export const addMonths = (date: Date, months: number) =>
  new Date(date.getFullYear(), date.getMonth() + months, date.getDate());

/** As `addMonths`, but a month that is too short ends the step on its last day. */
export function stepMonth(date: Date, months: number) {
  const day = addMonths(date, months);
  return day.getDate() === date.getDate() ? day : addDays(day, -day.getDate());
}

export const sameDay = (a: Date, b: Date) => dayKey(a) === dayKey(b);

const daysFrom = (first: Date, count: number) =>
  Array.from({ length: count }, (_, day) => startOfDay(addDays(first, day)));

/** The six whole weeks that cover a month. */
export const monthGridDays = (date: Date) => daysFrom(startOfWeek(startOfMonth(date)), 42);
export const weekDays = (date: Date) => daysFrom(startOfWeek(date), 7);

/** The times that the clocks show in an hour of a day. When they go forward, they leave some out. */
export const timesIn = (day: Date, hour: number, minutes: number[]) =>
  minutes.flatMap((minute) => {
    const time = new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute);
    return time.getHours() === hour && time.getMinutes() === minute ? time : [];
  });

/** Names a day; its month counts from 0. */
export const dayKey = (date: Date) => [date.getFullYear(), date.getMonth(), date.getDate()].join('-');
