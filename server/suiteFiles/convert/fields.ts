import type { SheetCell } from '@/shared';
import { csvText } from '@/shared/basics/csv';
import { commaIn, plainAmount } from '@/shared/basics/typedAmount';
import { withPlainDay } from '@/shared/basics/typedDay';

const DAY = /^\s*(\d\d?)([/.-])(\d\d?)\2\d{2,4}(\s|$)/;

/** How the program that wrote a table writes its numbers and days. */
type Habits = { decimal: string; isDayFirst?: boolean };

/** What most of the fields say where they say anything. */
const majority = (fields: string[], signOf: (field: string) => number) =>
  Math.sign(fields.reduce((sum, field) => sum + signOf(field), 0));

/** 1 for "31/12/2026", -1 for "12/31/2026". */
function dayFirstIn(field: string) {
  const [, first = '', sign, second = ''] = DAY.exec(field) ?? [];
  if (sign === '.' || Number(first) > 12) return 1;
  return Number(second) > 12 ? -1 : 0;
}

/**
 * Finds out how a table writes numbers and days. Where columns are parted by semicolons, people write decimals with a
 * comma, and the day before the month.
 */
export function habitsOf(fields: string[], delimiter: string): Habits {
  const isContinental = delimiter === ';';
  const [comma, day] = [majority(fields, commaIn), majority(fields, dayFirstIn)];
  return {
    decimal: (comma || (isContinental ? 1 : -1)) > 0 ? ',' : '.',
    isDayFirst: day === 0 ? isContinental || undefined : day > 0,
  };
}

/** An amount as it is written here, and a number where it has neither groups nor signs. */
function readAmount(field: string, decimal: string) {
  const amount = plainAmount(field, decimal);
  return amount && /^-?[\d.]+$/.test(amount) ? Number(amount) : amount;
}

function readDay(field: string, isDayFirst?: boolean) {
  const [there, here] = [withPlainDay(field, true), withPlainDay(field, false)];
  if (isDayFirst === undefined) return there === here ? there : field; // Nobody knows which day "01/02/2027" is.
  return isDayFirst ? there : here;
}

/** "=SUM(C2:C5)" and '="007"', but neither "=====" nor "=or so". */
const FORMULA = /^=[^=].*[\d)"]/s;

/** What stands in a field of a table, as a person would type it here. */
export function readField(field: string, { decimal, isDayFirst }: Habits): SheetCell {
  if (FORMULA.test(field)) return { f: field };
  const text = field.slice(1);
  if (field.startsWith("'") && csvText(text) === field) return { v: text }; // The apostrophe only kept other programs from running it as a formula.
  return { v: readAmount(field, decimal) ?? readDay(field, isDayFirst) };
}
