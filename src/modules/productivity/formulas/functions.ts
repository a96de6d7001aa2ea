import { bonds } from './bonds';
import { complex } from './complex';
import { chosen, countOf } from './criteria';
import { recorded } from './databases';
import { days } from './days';
import { distributions } from './distributions';
import { facts } from './facts';
import { callLibrary, isInLibrary } from './library';
import { lists } from './lists';
import { lookups } from './lookups';
import { matrices } from './matrices';
import { money } from './money';
import { flat } from './places';
import { rankings } from './rankings';
import { regressions } from './regressions';
import { rounding } from './rounding';
import { samples } from './samples';
import { spread } from './spreading';
import { texts } from './texts';
import { units } from './units';
import {
  DAY,
  errors,
  firstOf,
  isNumber,
  isTrue,
  isUnknown,
  numberOf,
  type Result,
  readDay,
  rowsOf,
  TIME,
  truthOf,
  valuesOf,
  type Work,
  WrittenNumber,
} from './values';

/** The functions behind SUBTOTAL and AGGREGATE, by their numbers. The last six take a further argument. */
const SUBTOTALS = `AVERAGE COUNT COUNTA MAX MIN PRODUCT STDEV.S STDEV.P SUM VAR.S VAR.P MEDIAN MODE.SNGL LARGE SMALL
  PERCENTILE.INC QUARTILE.INC PERCENTILE.EXC QUARTILE.EXC`.split(/\s+/);
const TAKES_PLACE = 14;
const withoutFaults = (arg: Result) =>
  Array.isArray(arg) ? arg.map((row) => row.map((value) => (value instanceof Error ? null : value))) : arg;

/** Functions that the library lacks, sees otherwise than other spreadsheet programs, or does slowly. */
const own: Record<string, Work> = {
  ...lookups,
  ...lists,
  ...texts,
  ...rankings,
  ...matrices,
  ...regressions,
  ...samples,
  ...distributions,
  ...rounding,
  ...days,
  ...bonds,
  ...money,
  ...complex,
  ...units,
  ...facts,
  IF: (test, yes = true, no = false) => {
    if (firstOf(test) instanceof Error) return test;
    return Number.isNaN(truthOf(test)) ? errors.value : isTrue(test) ? yes : no;
  },
  // A formula that can't be worked out here is no mistake in the sheet, so IFERROR puts nothing in its place.
  IFERROR: (value, other) => (firstOf(value) instanceof Error && !isUnknown(firstOf(value)) ? other : value),
  ISERROR: (value) => (isUnknown(firstOf(value)) ? value : firstOf(value) instanceof Error),
  MOD: (number, divisor) => {
    const [a, b] = [numberOf(number), numberOf(divisor)];
    return b === 0 ? errors.div0 : a - b * Math.floor(a / b);
  },
  CHOOSE: (place, ...values) => {
    if (firstOf(place) instanceof Error) return place;
    const at = Math.trunc(numberOf(place)) - 1;
    return at in values ? (values[at] ?? null) : errors.value;
  },
  TIME: (hours, minutes, seconds) => {
    const days = numberOf(hours) / 24 + numberOf(minutes) / 1440 + numberOf(seconds) / 86_400;
    return days >= 0 ? new WrittenNumber(days % 1, TIME) : errors.num;
  },
  SUBTOTAL: (code, ...ranges) => call(SUBTOTALS[(numberOf(code) % 100) - 1] ?? '', ranges),
  AGGREGATE: (code, option, ...ranges) => {
    const kind = Math.trunc(numberOf(code));
    const known = [2, 3, 6, 7].includes(Math.trunc(numberOf(option))) ? ranges.map(withoutFaults) : ranges;
    return call(SUBTOTALS[kind - 1] ?? '', kind < TAKES_PLACE ? known : known.slice(0, 2));
  },
  COUNT: (...args) =>
    args.reduce<number>((sum, arg) => {
      if (!Array.isArray(arg)) return sum + (arg === null || Number.isNaN(numberOf(arg)) ? 0 : 1);
      return sum + valuesOf(arg).filter(isNumber).length;
    }, 0),
  COUNTA: (...ranges) => ranges.flatMap(valuesOf).filter((value) => value !== null).length,
  COUNTBLANK: (range) => valuesOf(range).filter((value) => (value ?? '') === '').length,
  COUNTIF: countOf,
  COUNTIFS: (...pairs) => chosen(pairs[0], pairs).length,
};
for (const name of ['VALUE', 'DATEVALUE', 'TIMEVALUE'])
  own[name] = (text) => {
    const value = readDay(firstOf(text));
    const [day, time] = [Math.floor(Number(value)), Number(value) % 1];
    if (!isNumber(value)) return errors.value;
    return name === 'VALUE'
      ? value
      : name === 'DATEVALUE'
        ? new WrittenNumber(day, DAY)
        : new WrittenNumber(time, TIME);
  };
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

export const isKnown = (name: string) => Object.hasOwn(own, name) || isInLibrary(name);

/** Functions that may be given an error and make something of it. */
const TAKES_ERRORS = /^(IF|IS|COUNT|CHOOSE|SWITCH|ERROR|TYPE)/;

/** Functions that make one result of all their values. If one of these is an error, so is the result. */
const NEEDS_ALL =
  /^(CONCAT|TEXTJOIN|X?NPV|[MX]?IRR|FVSCHEDULE|SUMX|CORREL|PEARSON|RSQ|COVAR|SLOPE|INTERCEPT|STEYX|FORECAST|LINEST|LOGEST|TREND|GROWTH|FREQUENCY|PROB|([FTZ]|CHI).*TEST|MMULT|MDETERM|MINVERSE)/;

const isError = (value: unknown) => value instanceof Error;

function work(name: string, args: Result[]): Result {
  const firstFaults = NEEDS_ALL.test(name) ? args.map((arg) => flat(rowsOf(arg)).find(isError)) : args;
  const fault = TAKES_ERRORS.test(name) ? undefined : firstFaults.find(isError);
  if (fault) return fault;
  try {
    const made = own[name];
    const result = made ? made(...args) : callLibrary(name, args);
    if (typeof result !== 'number' || Number.isFinite(result)) return result;
    const isMistyped = args.some((arg) => !Array.isArray(arg) && Number.isNaN(numberOf(arg)));
    return isMistyped ? errors.value : errors.num;
  } catch (failure) {
    return failure instanceof Error && Object.values(errors).includes(failure) ? failure : errors.value;
  }
}

/** Works out a function of a formula: call('SUM', [cells]). */
export const call = (name: string, args: Result[]): Result => spread(name, args, (given) => work(name, given));
