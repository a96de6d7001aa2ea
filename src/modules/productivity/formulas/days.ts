/*
 * Works out the worksheet functions that reckon with days, such as DATE, WEEKDAY and WORKDAY. The
 * table at the end turns arguments into serial day numbers with serialIn, lets the helpers above
 * count with them, and returns a plain number or, through written, one marked with DAY. Places in
 * a week run from 0 for Monday to 6 for Sunday, and both the weekend texts and FIRST_DAYS depend
 * on that order.
 */
import { checked, type Day, dayAt, days360, MOST, monthsOn, serialIn, serialOf, yearsBetween } from './calendar';
import {
  DAY,
  errors,
  firstOf,
  isTrue,
  numberOf,
  type Result,
  toText,
  valuesOf,
  type Work,
  WrittenNumber,
} from './values';

const written = (serial: number): Result => (checked(serial) >= 0 ? new WrittenNumber(serial, DAY) : errors.num);

/**
 * The days off in a week from Monday to Sunday, as "0000011". The argument is such a text, or a number: 1 for the usual
 * weekend, 11 for Sundays alone.
 */
function weekendOf(given?: Result): string {
  const text = toText(firstOf(given ?? 1));
  if (/^[01]{7}$/.test(text)) return text;
  const kind = Number(text);
  // With Monday as 0, kind 1 starts at 5 and takes two days, Saturday and Sunday. Kind 7 starts at
  // 11, which the remainder below folds to 4, so Friday and Saturday are free.
  const [first, length] = kind > 10 ? [kind - 5, 1] : [kind + 4, 2];
  if (!((kind >= 1 && kind <= 7) || (kind >= 11 && kind <= 17))) throw errors.num;
  const free = Array.from({ length }, (_, at) => (first + at) % 7);
  return Array.from({ length: 7 }, (_, at) => Number(free.includes(at))).join('');
}
const placeInWeek = (serial: number) => (Math.floor(serial) + 5) % 7;

/**
 * Holidays on a weekend are dropped and repeated ones merge in the set, so that workdaysBetween
 * does not subtract a day that it never counted, or the same one twice.
 */
const freeDays = (holidays: Result | undefined, weekend: string) =>
  new Set(
    valuesOf(holidays)
      .map((day) => serialIn(day))
      .filter((day) => weekend[placeInWeek(day)] === '0'),
  );

function workdaysBetween(
  one: Result | undefined,
  other: Result | undefined,
  weekend: string,
  holidays?: Result,
): Result {
  const [from, to] = [serialIn(one), serialIn(other)].sort((a, b) => a - b) as [number, number];
  if (Number.isNaN(from + to)) return errors.value;
  // Whole weeks are multiplied, and the days left over, six at most, are walked. From 2026-01-12
  // to 2026-01-23 there are 12 days: one week gives 5, the walk from the 19th adds 5, and a
  // holiday on the 14th leaves 9.
  const weeks = Math.floor((to - from + 1) / 7);
  const working = [...weekend].filter((sign) => sign === '0').length;
  let count = weeks * working;
  for (let day = from + 7 * weeks; day <= to; day++) count += weekend[placeInWeek(day)] === '0' ? 1 : 0;
  for (const day of freeDays(holidays, weekend)) if (day >= from && day <= to) count--;
  return serialIn(one) > serialIn(other) ? -count : count;
}
/** How many steps a plan may take. Nobody plans further than for some centuries. */
const MOST_STEPS = 100_000;
function workdaysOn(from: Result | undefined, steps: Result | undefined, weekend: string, holidays?: Result): Result {
  const wanted = Math.trunc(numberOf(steps));
  // With seven days off no step could ever be used up. The negated comparison turns away NaN as
  // well as plans that are too long.
  if (weekend === '1111111' || !(Math.abs(wanted) <= MOST_STEPS)) return errors.num;
  const free = freeDays(holidays, weekend);
  let day = serialIn(from);
  // Just a working day uses up a step: one step from Friday 2026-01-16 with Sundays off ends on
  // Saturday the 17th. No steps give back the start, even if it is a day off.
  for (let left = Math.abs(wanted); left > 0 && day >= 0 && day <= MOST; ) {
    day += Math.sign(wanted);
    if (weekend[placeInWeek(day)] === '0' && !free.has(day)) left--;
  }
  return written(day);
}

const WEEKEND = '0000011';
/** The first day of a week, Monday being 0, by the numbers with which people choose it. */
const FIRST_DAYS: Record<number, number> = { 1: 6, 2: 0, 11: 0, 12: 1, 13: 2, 14: 3, 15: 4, 16: 5, 17: 6 };
function isoWeek(serial: number): number {
  // A week belongs to the year in which its Thursday lies: Sunday 2026-01-04 leads to Thursday
  // 2026-01-01, and so to week 1.
  const thursday = serial - placeInWeek(serial) + 3;
  return Math.floor((thursday - serialOf(dayAt(thursday).year, 1, 1)) / 7) + 1;
}
function weekNumber(date?: Result, kind: Result = 1): Result {
  const [serial, way] = [serialIn(date), Math.trunc(numberOf(kind))];
  if (way === 21) return isoWeek(serial);
  const first = FIRST_DAYS[way];
  if (first === undefined) return errors.num;
  const start = serialOf(dayAt(serial).year, 1, 1);
  // The days of the first week that lie before 1 January are added. For 2026-01-04 with weeks from
  // Sunday, 3 days plus 4 make 7, which is week 2.
  return Math.floor((serial - start + ((placeInWeek(start) - first + 7) % 7)) / 7) + 1;
}

/** The whole years, months or days between two days. "YM", "MD" and "YD" leave out what is larger. */
function between(one?: Result, other?: Result, unit?: Result): Result {
  const [from, to] = [serialIn(one), serialIn(other)];
  if (!(from <= to)) return errors.num;
  const [a, b] = [dayAt(from), dayAt(to)];
  // A month counts once its day is reached: 2025-01-31 to 2026-03-01 is 14 less 1, so 13, and "YM"
  // leaves 1.
  const months = 12 * (b.year - a.year) + b.month - a.month - (b.day < a.day ? 1 : 0);
  const counts: Record<string, () => number> = {
    Y: () => Math.trunc(months / 12),
    M: () => months,
    D: () => to - from,
    YM: () => months % 12,
    MD: () => (b.day < a.day ? to - serialOf(b.year, b.month - 1, a.day) : b.day - a.day),
    YD: () =>
      to - serialOf(b.year - (b.month < a.month || (b.month === a.month && b.day < a.day) ? 1 : 0), a.month, a.day),
  };
  return counts[toText(firstOf(unit)).toUpperCase()]?.() ?? errors.num;
}

const part =
  (read: (day: Day) => number): Work =>
  (date) => {
    const serial = serialIn(date);
    // What is not even a number gives errors.value; a number that serialIn cannot take as a day
    // gives errors.num.
    return Number.isNaN(serial) ? (Number.isNaN(numberOf(date)) ? errors.value : errors.num) : read(dayAt(serial));
  };

export const days: Record<string, Work> = {
  YEAR: part(({ year }) => year),
  MONTH: part(({ month }) => month),
  DAY: part(({ day }) => day),
  DATE: (...parts) => {
    const [year = 0, month = 0, day = 0] = parts.map((one) => Math.trunc(numberOf(one)));
    return written(serialOf(year < 1900 ? year + 1900 : year, month, day));
  },
  EDATE: (date, months) => written(monthsOn(serialIn(date), Math.trunc(numberOf(months)))),
  EOMONTH: (date, months) => {
    const { year, month } = dayAt(serialIn(date));
    // Day 0 of the month after the wanted one stands for the last day of the wanted one.
    return written(serialOf(year, month + 1 + Math.trunc(numberOf(months)), 0));
  },
  DAYS: (to, from) => serialIn(to) - serialIn(from),
  DAYS360: (from, to, isEuropean) => days360(serialIn(from), serialIn(to), isTrue(isEuropean), false),
  YEARFRAC: (from, to, basis) => yearsBetween(serialIn(from), serialIn(to), Math.trunc(numberOf(basis))),
  DATEDIF: between,
  WEEKNUM: weekNumber,
  ISOWEEKNUM: (date) => isoWeek(serialIn(date)),
  WEEKDAY: (date, kind = 1) => {
    const way = Math.trunc(numberOf(kind));
    const place = placeInWeek(serialIn(date));
    const first = FIRST_DAYS[way];
    return way === 3 ? place : first === undefined ? errors.num : ((place - first + 7) % 7) + 1;
  },
  NETWORKDAYS: (from, to, holidays) => workdaysBetween(from, to, WEEKEND, holidays),
  'NETWORKDAYS.INTL': (from, to, weekend, holidays) => workdaysBetween(from, to, weekendOf(weekend), holidays),
  WORKDAY: (from, steps, holidays) => workdaysOn(from, steps, WEEKEND, holidays),
  'WORKDAY.INTL': (from, steps, weekend, holidays) => workdaysOn(from, steps, weekendOf(weekend), holidays),
};
