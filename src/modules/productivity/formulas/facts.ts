/*
 * Answers questions about values: their type, their error, whether they are even or odd, and how
 * truth values combine. The logical functions share truthsIn, which flattens the arguments in
 * order and throws the first error that it meets, so AND does not stop early at a false value.
 */
import {
  asValue,
  errors,
  firstOf,
  isNumber,
  numberOf,
  type Result,
  rowsOf,
  toNumber,
  type Value,
  valuesOf,
  type Work,
} from './values';

/**
 * The order matters: ERROR.TYPE returns the place in this list, counted from 1.
 */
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
    // The remainder of a negative odd number is -1, hence Math.abs.
    return Number.isNaN(number) ? errors.value : Math.abs(Math.trunc(number) % 2) === rest;
  };

/** The truth values of arguments. In a range, texts and blank cells are ignored; a single argument has to be true or false. */
function truthsIn(args: Result[]): boolean[] {
  const truths: boolean[] = [];
  for (const arg of args)
    for (const value of valuesOf(arg)) {
      if (value instanceof Error) throw value;
      if (Array.isArray(arg) && (value === null || typeof value === 'string')) continue;
      // A text given by itself counts if it reads as a truth value: "FALSE" does, "x" ends in
      // errors.value.
      const truth = typeof value === 'string' ? asValue(value) : toNumber(value) !== 0;
      if (typeof truth !== 'boolean') throw errors.value;
      truths.push(truth);
    }
  if (truths.length === 0) throw errors.value;
  return truths;
}

/** Functions that say something about values and ranges. */
export const facts: Record<string, Work> = {
  'ERROR.TYPE': (value) => {
    const fault = firstOf(value);
    // #DIV/0! gives 2. A message that is not in the list gives -1 + 1 = 0, which falls through to
    // errors.na.
    return fault instanceof Error ? FAULTS.indexOf(fault.message) + 1 || errors.na : errors.na;
  },
  AND: (...args) => truthsIn(args).every(Boolean),
  OR: (...args) => truthsIn(args).some(Boolean),
  XOR: (...args) => truthsIn(args).filter(Boolean).length % 2 === 1,
  // Exactly one value goes in, so finding false in the list is the negation.
  NOT: (value = null) => truthsIn([firstOf(value)]).includes(false),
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
