import { firstOf, numberOf, type Result, readDay } from './values';

export type Day = { year: number; month: number; day: number };

const [DAY_LENGTH, FIRST, LEAP] = [86_400_000, 25_569, 60];

/**
 * The day of a serial number. Spreadsheets count from 1900, and take it for a leap year, so before its false 29
 * February they are one behind.
 */
export function dayAt(serial: number): Day {
  const whole = Math.floor(serial);
  if (whole === 0) return { year: 1900, month: 1, day: 0 };
  if (whole === LEAP) return { year: 1900, month: 2, day: 29 };
  const date = new Date((whole - FIRST + (whole < LEAP ? 1 : 0)) * DAY_LENGTH);
  return { year: date.getUTCFullYear(), month: date.getUTCMonth() + 1, day: date.getUTCDate() };
}
/** The serial number of a day. Month and day may lie beyond their ends: the 0th is the last one before. */
export function serialOf(year: number, month: number, day: number): number {
  const serial = new Date(0).setUTCFullYear(year, month - 1, day) / DAY_LENGTH + FIRST;
  return serial <= LEAP ? serial - 1 : serial;
}

export const MOST = 2_958_465; // The last day of the year 9999.
export const checked = (serial: number) => (serial >= 0 && serial <= MOST ? serial : Number.NaN);
export const serialIn = (result?: Result) => checked(Math.floor(numberOf(readDay(firstOf(result)))));
export const lastOf = (year: number, month: number) => new Date(Date.UTC(year, month, 0)).getUTCDate();
/** The same day some months on, or the last one of a month that is shorter. */
export function monthsOn(serial: number, months: number): number {
  const { year, month, day } = dayAt(serial);
  const target = new Date(Date.UTC(year, month - 1 + months, 1));
  const [there, then] = [target.getUTCFullYear(), target.getUTCMonth() + 1];
  return serialOf(there, then, Math.min(day, lastOf(there, then)));
}
const isLastOfFebruary = ({ year, month, day }: Day) => month === 2 && day === lastOf(year, 2);

/** The days between two dates as if each month had 30, as they count in the United States or in Europe. */
export function days360(from: number, to: number, isEuropean: boolean, isBond = true): number {
  const [a, b] = [dayAt(from), dayAt(to)];
  const isAtEnd = !isEuropean && isLastOfFebruary(a);
  const first = isAtEnd ? 30 : Math.min(a.day, 30);
  const isWhole = isBond && isAtEnd && isLastOfFebruary(b);
  const last = isWhole ? 30 : isEuropean || first === 30 ? Math.min(b.day, 30) : b.day;
  return 360 * (b.year - a.year) + 30 * (b.month - a.month) + last - first;
}

/** The length of a year in days: of the one in question, or the average of several. */
function yearLength(from: number, to: number): number {
  const [a, b] = [dayAt(from), dayAt(to)];
  const isWithinYear = to <= monthsOn(from, 12);
  const years = Array.from({ length: b.year - a.year + 1 }, (_, at) => a.year + at);
  if (!isWithinYear) return years.reduce((sum, year) => sum + 337 + lastOf(year, 2), 0) / years.length;
  const hasLeapDay = years.some((year) => {
    const leap = serialOf(year, 2, 29);
    return lastOf(year, 2) === 29 && from <= leap && leap <= to;
  });
  return hasLeapDay || (a.year === b.year && lastOf(a.year, 2) === 29) ? 366 : 365;
}
/** The part of a year between two days, as bonds count them: 0 and 4 in months of 30 days, the others day by day. */
export function yearsBetween(one: number, other: number, basis = 0): number {
  const [from, to] = one < other ? [one, other] : [other, one];
  if (basis === 1) return (to - from) / yearLength(from, to);
  if (basis === 2 || basis === 3) return (to - from) / (basis === 2 ? 360 : 365);
  return basis === 0 || basis === 4 ? days360(from, to, basis === 4) / 360 : Number.NaN;
}
