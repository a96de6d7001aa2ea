import { format } from 'numfmt';

import { chosen } from './criteria';
import { callLibrary } from './library';
import { lookups } from './lookups';
import {
  asValue,
  compare,
  errors,
  firstOf,
  folded,
  isUnknown,
  joined,
  type Result,
  rowsOf,
  toNumber,
  toText,
  type Value,
  valuesOf,
} from './values';

type Work = (...args: Result[]) => Result;

const numberOf = (result?: Result) => toNumber(firstOf(result));
const isTrue = (value: Value) => toNumber(value) !== 0;

/** Takes a value from each of two sides by a test, cell by cell where that is a range. */
const choose: Work = (test, yes = true, no = false) => {
  const cell = (side: Result, row: number, column: number) =>
    Array.isArray(side) ? (side[row]?.[column] ?? null) : side;
  if (!Array.isArray(test)) return test instanceof Error ? test : isTrue(test) ? yes : no;
  return test.map((line, row) => line.map((is, column) => cell(isTrue(is) ? yes : no, row, column)));
};

const SUBTOTALS = 'AVERAGE COUNT COUNTA MAX MIN PRODUCT STDEV.S STDEV.P SUM VAR.S VAR.P'.split(' ');

/** What the library lacks, sees otherwise than people's other spreadsheets, or does slowly. */
const own: Record<string, Work> = {
  ...lookups,
  IF: choose,
  // What can't be worked out here is no mistake in the sheet, so that no formula may put another value in its place.
  IFERROR: (value, other) => (firstOf(value) instanceof Error && !isUnknown(firstOf(value)) ? other : value),
  ISERROR: (value) => (isUnknown(firstOf(value)) ? value : firstOf(value) instanceof Error),
  MOD: (number, divisor) => {
    const [a, b] = [numberOf(number), numberOf(divisor)];
    return b === 0 ? errors.div0 : a - b * Math.floor(a / b);
  },
  SUBTOTAL: (code, ...ranges) => call(SUBTOTALS[(numberOf(code) % 100) - 1] ?? '', ranges),
  COUNTA: (...ranges) => ranges.flatMap(valuesOf).filter((value) => value !== null).length,
  COUNTBLANK: (range) => valuesOf(range).filter((value) => (value ?? '') === '').length,
  COUNTIF: (...pairs) => chosen(pairs[0], pairs).length,
  COUNTIFS: (...pairs) => chosen(pairs[0], pairs).length,
  UNIQUE: (cells) => [...new Map(rowsOf(cells).map((line) => [JSON.stringify(line.map(folded)), line])).values()],
  FILTER: (cells, keep, none = errors.na) => {
    const tests = rowsOf(keep);
    const left = rowsOf(cells).filter((_, row) => isTrue(tests[row]?.[0] ?? null));
    return left.length > 0 ? left : none;
  },
  SORT: (cells, by = 1, way = 1) => {
    const [column, side] = [numberOf(by) - 1, numberOf(way)];
    return [...rowsOf(cells)].sort((a, b) => compare(a[column] ?? null, b[column] ?? null) * side);
  },
  REPT: (text, count) => joined(Array(Math.trunc(Math.min(numberOf(count), 32_768))).fill(toText(firstOf(text)))),
  SUBSTITUTE: (text, old, next, which) => {
    const [whole, part] = [toText(firstOf(text)), toText(firstOf(old))];
    const all = part ? joined(whole.split(part), toText(firstOf(next))) : whole;
    return which === undefined || all instanceof Error
      ? all
      : callLibrary('SUBSTITUTE', [whole, part, next ?? '', which]);
  },
  TEXT: (value, pattern) => {
    const number = numberOf(value);
    return Number.isNaN(number) ? firstOf(value) : format(toText(firstOf(pattern)), number);
  },
  TEXTJOIN: (sign, skip, ...parts) => {
    const texts = parts.flatMap(valuesOf).map(toText);
    return joined(
      texts.filter((text) => text || !isTrue(firstOf(skip))),
      toText(firstOf(sign)),
    );
  },
};
for (const name of ['CONCAT', 'CONCATENATE']) own[name] = (...parts) => joined(parts.flatMap(valuesOf).map(toText));
for (const name of ['VALUE', 'DATEVALUE', 'TIMEVALUE'])
  own[name] = (text) => (Number.isNaN(numberOf(text)) ? errors.value : asValue(firstOf(text)));
for (const name of ['SUM', 'AVERAGE', 'MAX', 'MIN']) {
  own[`${name}IF`] = (range, wanted, values = range) => call(name, [[chosen(values, [range, wanted])]]);
  own[`${name}IFS`] = (values, ...pairs) => call(name, [[chosen(values, pairs)]]);
}

/** These may be given an error and make something of it. */
const TAKES_ERRORS = /^(IF|IS|COUNT|CHOOSE|SWITCH|ERROR|TYPE)/;

/** Works out a function of a formula: call('SUM', [cells]). */
export function call(name: string, args: Result[]): Result {
  const fault = TAKES_ERRORS.test(name) ? undefined : args.find((arg) => arg instanceof Error);
  if (fault) return fault;
  try {
    const work = own[name];
    return work ? work(...args) : callLibrary(name, args);
  } catch {
    return errors.value;
  }
}
