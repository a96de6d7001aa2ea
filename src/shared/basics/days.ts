import { DAY } from './durations';

/** Whether a text names a date: it begins like 2027-03-31, with a day that the month has; a time may follow. */
export const isDate = (text: string) =>
  /^\d{4}-\d{2}-\d{2}(T|$)/.test(text) &&
  !Number.isNaN(Date.parse(text)) &&
  dateFrom(text.slice(0, 10)).getDate() === Number(text.slice(8, 10));

/** The date that a text names. A day without a time is that day wherever the phone is, a time is one moment for all. */
export const dateFrom = (text: string) => new Date(text.includes('T') ? text : `${text}T00:00`);

/** The day of a date in the phone's time zone: "2027-03-31". */
export const dayText = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => `${part}`.padStart(2, '0')).join('-');

/** Midnight of a date in the phone's time zone. */
export const startOfDay = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());

/** The same clock time on another day, also when the clocks have changed between them. */
export function addDays(date: Date, days: number) {
  const other = new Date(date);
  other.setDate(date.getDate() + days);
  return other;
}

/** Days from one date to another, by the calendar: a day that the clocks make longer or shorter is one, too. */
export const daysBetween = (from: Date, to: Date) =>
  Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / DAY);

const formats = new Map<string, Intl.DateTimeFormat>();

/**
 * A date as the person's device writes it. Formats are cached, since one takes longer to make than a row to draw, on
 * phones above all; another time zone gets new ones. What is no date has no words.
 */
export function formatDate(date: Date, parts: Intl.DateTimeFormatOptions = {}, language?: string): string {
  if (Number.isNaN(date.getTime())) return '';
  const name = JSON.stringify([date.getTimezoneOffset(), language, parts]);
  const format = formats.get(name) ?? new Intl.DateTimeFormat(language, parts);
  formats.set(name, format);
  return format.format(date);
}

/** A day in a time zone: "3/31/2027". An unknown zone counts as UTC. */
function textIn(timeZone: string, date: Date): string {
  try {
    return formatDate(date, { timeZone, year: 'numeric', month: 'numeric', day: 'numeric' }, 'en-US');
  } catch {
    return textIn('UTC', date);
  }
}

/** The time zone of the device. */
export const ownZone = () => Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC';

/** The day of a moment in a time zone, as midnight of that day in the phone's own. */
export function dayIn(timeZone: string, instant: string): Date {
  const [month = 1, day, year = 0] = textIn(timeZone, new Date(instant)).split('/').map(Number);
  return new Date(year, month - 1, day);
}

/** A quarter as goals name it: "2025-Q1". */
export const currentQuarter = (date = new Date()) => `${date.getFullYear()}-Q${Math.floor(date.getMonth() / 3) + 1}`;
