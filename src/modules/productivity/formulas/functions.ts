import { chosen, countOf } from './criteria';
import { recorded } from './databases';
import { callLibrary } from './library';
import { lists } from './lists';
import { lookups } from './lookups';
import { rankings } from './rankings';
import { spread } from './spreading';
import { texts } from './texts';
import {
  asValue,
  errors,
  firstOf,
  isTrue,
  isUnknown,
  numberOf,
  type Result,
  TIME,
  valuesOf,
  WrittenNumber,
} from './values';

type Work = (...args: Result[]) => Result;

const SUBTOTALS = 'AVERAGE COUNT COUNTA MAX MIN PRODUCT STDEV.S STDEV.P SUM VAR.S VAR.P'.split(' ');

/** What the library lacks, sees otherwise than people's other spreadsheets, or does slowly. */
const own: Record<string, Work> = {
  ...lookups,
  ...lists,
  ...texts,
  ...rankings,
  IF: (test, yes = true, no = false) => {
    if (firstOf(test) instanceof Error) return test;
    return Number.isNaN(numberOf(test)) ? errors.value : isTrue(test) ? yes : no;
  },
  // What can't be worked out here is no mistake in the sheet, so that no formula may put another value in its place.
  IFERROR: (value, other) => (firstOf(value) instanceof Error && !isUnknown(firstOf(value)) ? other : value),
  ISERROR: (value) => (isUnknown(firstOf(value)) ? value : firstOf(value) instanceof Error),
  MOD: (number, divisor) => {
    const [a, b] = [numberOf(number), numberOf(divisor)];
    return b === 0 ? errors.div0 : a - b * Math.floor(a / b);
  },
  TIME: (...parts) => new WrittenNumber(numberOf(callLibrary('TIME', parts)), TIME),
  SUBTOTAL: (code, ...ranges) => call(SUBTOTALS[(numberOf(code) % 100) - 1] ?? '', ranges),
  COUNTA: (...ranges) => ranges.flatMap(valuesOf).filter((value) => value !== null).length,
  COUNTBLANK: (range) => valuesOf(range).filter((value) => (value ?? '') === '').length,
  COUNTIF: countOf,
  COUNTIFS: (...pairs) => chosen(pairs[0], pairs).length,
};
for (const name of ['VALUE', 'DATEVALUE', 'TIMEVALUE'])
  own[name] = (text) => (Number.isNaN(numberOf(text)) ? errors.value : asValue(firstOf(text)));
for (const name of ['SUM', 'AVERAGE', 'MAX', 'MIN']) {
  own[`${name}IF`] = (range, wanted, values) => call(name, [[chosen(values ?? range, [range, wanted])]]);
  own[`${name}IFS`] = (values, ...pairs) => call(name, [[chosen(values, pairs)]]);
}
for (const name of 'SUM COUNT COUNTA AVERAGE MAX MIN PRODUCT STDEV STDEVP VAR VARP'.split(' '))
  own[`D${name}`] = (table, column, wanted) => call(name, [[recorded(table, column, wanted)]]);
own.DGET = (table, column, wanted) => {
  const [value, ...others] = recorded(table, column, wanted);
  return others.length > 0 ? errors.num : (value ?? errors.value);
};

/** These may be given an error and make something of it. */
const TAKES_ERRORS = /^(IF|IS|COUNT|CHOOSE|SWITCH|ERROR|TYPE)/;

function work(name: string, args: Result[]): Result {
  const fault = TAKES_ERRORS.test(name) ? undefined : args.find((arg) => arg instanceof Error);
  if (fault) return fault;
  try {
    const made = own[name];
    return made ? made(...args) : callLibrary(name, args);
  } catch (failure) {
    return failure === errors.name ? errors.name : errors.value;
  }
}

/** Works out a function of a formula: call('SUM', [cells]). */
export const call = (name: string, args: Result[]): Result => spread(name, args, (given) => work(name, given));
