import { formatDate, isDate } from './days';

/** Whether this device writes 31/12/2027 and not 12/31/2027. */
const isDayFirst = () => formatDate(new Date(2027, 11, 31)).startsWith('31');

/**
 * A day as people type it, perhaps with a time. Short years stand behind a slash only, since "20-30-40" is a bank's sort
 * code.
 */
const DAY = /^\s*(\d\d?)([/.-])(\d\d?)\2(\d{4}|\d\d)(\s+\d\d?:\d\d(?::\d\d)?(?:\s[ap]m)?)?\s*$/i;

/** The year of "61" is 1961, and that of "29" is 2029, as other spreadsheets read them. */
const fullYear = (year: string) => (year.length > 2 ? year : `${Number(year) < 30 ? 20 : 19}${year}`);

/**
 * A typed day in a form that means the same everywhere: "31/01/2027" is 2027-01-31, where the day comes first. All
 * other texts stay as they are.
 */
export function withPlainDay(text: string, dayFirst = isDayFirst()): string {
  const [, first = '', sign, second = '', year = '', time = ''] = DAY.exec(text) ?? [];
  if (!year || (year.length === 2 && sign !== '/')) return text;
  const isMonthFirst = Number(second) > 12 || (!dayFirst && Number(first) <= 12);
  const [month, day] = isMonthFirst ? [first, second] : [second, first];
  const plain = [fullYear(year), month.padStart(2, '0'), day.padStart(2, '0')].join('-');
  return isDate(plain) ? plain + time : text;
}

/** 1 for "31/12/2026", -1 for "12/31/2026". */
function orderIn(text: string) {
  if (withPlainDay(text, true) === text) return 0;
  const [, first = '', sign, second = ''] = DAY.exec(text) ?? [];
  if (sign === '.' || Number(first) > 12) return 1;
  return Number(second) > 12 ? -1 : 0;
}

/** Whether a table writes the day before the month, if any of its texts shows that. */
export function isDayFirstIn(texts: string[]): boolean | undefined {
  const order = texts.reduce((sum, text) => sum + orderIn(text), 0);
  return order === 0 ? undefined : order > 0;
}
