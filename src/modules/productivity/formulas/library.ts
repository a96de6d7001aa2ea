import * as library from '@formulajs/formulajs';

import { total } from './sums';
import {
  areMixed,
  DAY,
  errors,
  isMoney,
  isNumber,
  MOMENT,
  type Result,
  readDay,
  rowsOf,
  toNumber,
  type Value,
  valuesOf,
  WrittenNumber,
} from './values';

type Work = (...args: unknown[]) => unknown;

/** Functions that see only the numbers of a range. */
const SEES_NUMBERS =
  /^(SUM|SUMSQ|PRODUCT|AVERAGE|MIN|MAX|MEDIAN|DEVSQ|AVEDEV|TRIMMEAN|GEOMEAN|HARMEAN|KURT|(SKEW|STDEV|VAR).*)$/;
/** Functions whose result is written as the first number is: money as money. */
const WRITES_ALIKE = /^(SUM|AVERAGE|MIN|MAX|MEDIAN)$/;
/** How many numbers these functions need, so as not to divide by zero. */
const NEEDS: [names: RegExp, count: number][] = [
  [/^(AVERAGE|STDEV\.?P|VAR\.?P)$/, 1],
  [/^(STDEV|VAR)/, 2],
  [/^SKEW/, 3],
  [/^KURT$/, 4],
];
/** Functions that write digits beyond 9. In other programs they are capitals. */
const WRITES_DIGITS = /(2HEX|^BASE)$/;
const READS_DATES = /^(YEAR|MONTH|DAY|HOUR|MINUTE|SECOND|WEEK|ISOWEEK|EDATE|EOMONTH|DATEDIF|NETWORKDAYS|WORKDAY)/;
/** Functions that count up to some of their arguments, which could take a phone for ever. */
const COUNTED: [names: RegExp, args: number[]][] = [
  [/^(BESSEL|BINOM|CHI|CRITBINOM|GAMMA|NEGBINOM|POISSON)/, [0, 1, 2, 3]],
  [/^CUM/, [1, 3, 4]],
  [/^D?DB$/, [2, 3]],
  [/^WORKDAY/, [1]],
];
const MOST = 100_000;
/** Functions that can keep a phone busy for hours with a few words. */
const HUGE = ['EXPAND', 'FREQUENCY', 'MMULT', 'MUNIT'];
/** Functions that see the rows of a range. All others get one long list, which the library would be slow to make. */
const SEES_ROWS = /^(ROWS|COLUMNS|TRANSPOSE|CHOOSE|DROP|TAKE|HSTACK|VSTACK)/;

/**
 * The library's function of a name. "STDEV.S" is a part of STDEV there, and a name that stands for several means the
 * usual one.
 */
function find(name: string): Work | undefined {
  const step = (scope: unknown, part: string) =>
    Object.hasOwn(Object(scope), part) ? (scope as Record<string, unknown>)[part] : undefined;
  const found = HUGE.includes(name) ? undefined : name.split('.').reduce<unknown>(step, library);
  const parts = Object(found) as Record<string, unknown>;
  return [found, parts.S, parts.EQ, parts.INC, parts.SNGL].find((work) => typeof work === 'function') as Work;
}

export const isInLibrary = (name: string) => find(name) !== undefined;

const plain = (value: Value) => (value instanceof WrittenNumber ? value.amount : value);

/** The numbers of a range, or its first error. */
function numbersIn(arg: Result) {
  const numbers: number[] = [];
  for (const row of rowsOf(arg))
    for (const value of row)
      if (typeof value === 'number') numbers.push(value);
      else if (value instanceof WrittenNumber) numbers.push(value.amount);
      else if (value instanceof Error) return value;
  return numbers;
}

function prepare(name: string, arg: Result): unknown {
  if (SEES_NUMBERS.test(name)) {
    if (!Array.isArray(arg) && arg !== null && !Number.isNaN(toNumber(arg))) return toNumber(arg);
    return numbersIn(arg);
  }
  // Some functions change their arguments, so these are copied in any case.
  if (Array.isArray(arg)) return SEES_ROWS.test(name) ? arg.map((line) => line.map(plain)) : valuesOf(arg).map(plain);
  return plain(READS_DATES.test(name) ? (readDay(arg) ?? 0) : arg);
}

/** A date as spreadsheets count it: in days since the last one of 1899. */
function written(date: Date, name: string) {
  const days = (date.getTime() - date.getTimezoneOffset() * 60_000) / 86_400_000 + 25_569;
  return new WrittenNumber(days, name === 'NOW' ? MOMENT : DAY);
}

/** The number format of the first number, unless there is money of several countries. */
function patternIn(args: Result[]) {
  let pattern: string | undefined;
  for (const arg of args)
    for (const row of rowsOf(arg))
      for (const value of row) {
        const own = value instanceof WrittenNumber ? value.pattern : undefined;
        if (pattern === undefined && isNumber(value) && !isMoney(own)) return own;
        if (own !== pattern && areMixed(own, pattern)) return undefined;
        pattern ??= own;
      }
  return pattern;
}

/** Works out a function by the library of spreadsheet functions. */
export function callLibrary(name: string, args: Result[]): Result {
  const work = find(name);
  if (!work) return errors.name;
  const given = args.map((arg) => prepare(name, arg));
  const fault = given.find((arg) => arg instanceof Error);
  if (fault && SEES_NUMBERS.test(name)) return fault as Error;
  const counted = COUNTED.find(([names]) => names.test(name))?.[1] ?? [];
  if (counted.some((at) => Math.abs(Number(given[at])) > MOST)) return errors.num;
  const least = NEEDS.find(([names]) => names.test(name))?.[1] ?? 0;
  const count = () => given.reduce<number>((sum, one) => sum + (Array.isArray(one) ? one.length : 1), 0);
  if (least > 0 && count() < least) return errors.div0;
  const result = name === 'SUM' ? total(given as (number | number[])[]) : work(...given);
  if (typeof result === 'string' && WRITES_DIGITS.test(name)) return result.toUpperCase();
  if (result instanceof Date) return written(result, name);
  if (typeof result === 'number' && !Number.isFinite(result)) return errors.num;
  const pattern = WRITES_ALIKE.test(name) ? patternIn(args) : undefined;
  if (pattern && typeof result === 'number') return new WrittenNumber(result, pattern);
  return (Array.isArray(result) && !Array.isArray(result[0]) ? [result] : (result ?? null)) as Result;
}
