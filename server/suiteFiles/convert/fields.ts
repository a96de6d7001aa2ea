import type { SheetCell } from '@/shared';
import { csvText } from '@/shared/basics/csv';
import { commaIn, plainAmount } from '@/shared/basics/typedAmount';
import { isDayFirstIn, withPlainDay } from '@/shared/basics/typedDay';

/** How the program that wrote a table writes its numbers and days. */
type Habits = { decimal: string; isDayFirst?: boolean };

/**
 * Finds out how a table writes numbers and days. Where columns are parted by semicolons, people write decimals with a
 * comma, and the day before the month.
 */
export function habitsOf(fields: string[], delimiter: string): Habits {
  const isContinental = delimiter === ';';
  const comma = fields.reduce((sum, field) => sum + commaIn(field), 0);
  return {
    decimal: (comma || (isContinental ? 1 : -1)) > 0 ? ',' : '.',
    isDayFirst: isDayFirstIn(fields) ?? (isContinental || undefined),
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
