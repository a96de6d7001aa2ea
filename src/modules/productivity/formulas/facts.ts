import { errors, firstOf, isNumber, numberOf, rowsOf, type Value, type Work } from './values';

const FAULTS = ['#NULL!', '#DIV/0!', '#VALUE!', '#REF!', '#NAME?', '#NUM!', '#N/A'];

const typeOf = (value: Value) => {
  if (value instanceof Error) return 16;
  if (typeof value === 'string') return 2;
  return typeof value === 'boolean' ? 4 : 1;
};
const isDivisible =
  (rest: number): Work =>
  (value) => {
    const number = numberOf(value);
    return Number.isNaN(number) ? errors.value : Math.abs(Math.trunc(number) % 2) === rest;
  };

/** What formulas say of values and ranges. */
export const facts: Record<string, Work> = {
  'ERROR.TYPE': (value) => {
    const fault = firstOf(value);
    return fault instanceof Error ? FAULTS.indexOf(fault.message) + 1 || errors.na : errors.na;
  },
  TYPE: (value = null) => (Array.isArray(value) ? 64 : typeOf(value)),
  ISNA: (value) => firstOf(value) instanceof Error && (firstOf(value) as Error).message === '#N/A',
  ISERR: (value) => firstOf(value) instanceof Error && (firstOf(value) as Error).message !== '#N/A',
  ISEVEN: isDivisible(0),
  ISODD: isDivisible(1),
  ROWS: (cells) => rowsOf(cells).length,
  COLUMNS: (cells) => rowsOf(cells)[0]?.length ?? 0,
  T: (value) => (typeof firstOf(value) === 'string' || firstOf(value) instanceof Error ? firstOf(value) : ''),
  N: (value) => {
    const first = firstOf(value);
    return isNumber(first) || first instanceof Error ? first : Number(first === true);
  },
};
