import { utils } from '@formulajs/formulajs';
import { format, getFormatFromId, parseValue } from 'numfmt';

import { typedAmount } from '@/shared/basics/typedAmount';
import { withPlainDay } from '@/shared/basics/typedDay';

/** Errors such as "#DIV/0!". */
export const { errors } = utils;

/** A number that is written in a way of its own: "5%", "£89.50", "2024-03-05", "14:30". */
export class WrittenNumber {
  constructor(
    readonly amount: number,
    readonly pattern: string,
  ) {}
  valueOf() {
    return this.amount;
  }
  toString() {
    if (this.pattern.endsWith('%')) return `${Number((this.amount * 100).toFixed(2))}%`; // A percentage has up to two decimals.
    return format(this.pattern, this.amount, { throws: false, invalid: String(this.amount) })
      .replace(/\s+/g, ' ') // Some number formats fill up a column with blanks.
      .replace(/(?<=\d)\.$/, '') // "#,##0.##" writes a point behind whole numbers.
      .trim();
  }
}

/** A number format without the words that it adds, such as "kg". */
const signsIn = (pattern: string) => pattern.replace(/"[^"]*"|\\./g, '');
export const isDate = (pattern = '') => /y/i.test(signsIn(pattern));
const isMoment = (pattern: string) => /[yhms]/i.test(signsIn(pattern));

const moneyIn = (pattern = '') => /[$€£¥₹]/.exec(pattern)?.[0];
export const isMoney = (pattern?: string) => moneyIn(pattern) !== undefined;
/** Whether two amounts are of two countries. What comes of both is money of neither. */
export const areMixed = (a?: string, b?: string) => isMoney(a) && isMoney(b) && moneyIn(a) !== moneyIn(b);

export type Value = number | string | boolean | null | WrittenNumber | Error;
/** The result of a formula: a value, or rows of them. */
export type Result = Value | Value[][];
/** A function that formulas can call. */
export type Work = (...args: Result[]) => Result;

export const DAY = 'yyyy-mm-dd';
export const MOMENT = 'yyyy-mm-dd hh:mm';
export const TIME = '[h]:mm';
/**
 * Number formats that differ from the library's: a sum that begins with "1,250" keeps its pennies, dates stay as they were
 * typed, and hours go on after 24.
 */
const PATTERNS: Record<number, string> = {
  3: '#,##0.##',
  14: DAY,
  15: DAY,
  16: DAY,
  20: TIME,
  21: '[h]:mm:ss',
  22: MOMENT,
  46: TIME,
};

/** A text that begins as a number does. "1 - 2" and "3/5/2024" stay texts: nobody knows which day they mean. */
const NUMERIC = /^(?!\d\d?\s*[-/])([-+]?)([$€£¥₹]?)([\d.][^$€£¥₹]{0,40})$/;

/** The number that a text says, if any. People in other countries type "1.234,56 €", "€ 5" or "₹1,00,000". */
function readNumber(text: string) {
  const amount = typedAmount(text);
  return readPlain(amount ?? text.trim()) ?? readPlain(amount?.replaceAll(',', ''));
}

function readPlain(text = '') {
  const [, sign, money, digits = ''] = NUMERIC.exec(text) ?? [];
  const { value, formatId } = (digits && parseValue(digits)) || {};
  if (typeof value !== 'number') return undefined;
  const amount = sign === '-' ? -value : value;
  if (money) return new WrittenNumber(amount, `${money}#,##0.00`);
  return formatId ? new WrittenNumber(amount, PATTERNS[formatId] ?? getFormatFromId(formatId)) : amount;
}

/**
 * A date that can be read in one way only: it names its month, begins with a time, or says "1/15/2026", where the 15
 * can be no month.
 */
const CLEAR = /\p{L}{3}|^\D*\d+:|^\d\d?([-/])(1[3-9]|[23]\d)\1\d{2,4}$/u;

/**
 * The value of a text that a formula wants as a number. That may be a day such as "21-Dec-1975", which stays a text
 * where it is typed.
 */
function readAnyway(value: Value): Value {
  if (typeof value !== 'string' || value.length > 40) return value;
  const { value: number, formatId } = parseValue(value.trim()) ?? {};
  const isClear = CLEAR.test(value) && typeof number === 'number';
  return isClear ? new WrittenNumber(number, PATTERNS[formatId ?? 14] ?? DAY) : (readNumber(value) ?? value);
}

/** The value of such a text in each way in which its day can be read: "1/2/2024" is in January, or in February. */
export const readingsOf = (text: string): Value[] =>
  [true, false].map((dayFirst) => readAnyway(withPlainDay(text, dayFirst)));

/** The value of a text that has to be a day. Which one "1/2/2024" is, knows only the program that wrote it. */
export function readDay(value: Value): Value {
  const [one = value, other = value] = typeof value === 'string' ? readingsOf(value) : [];
  if (toText(one) !== toText(other)) throw errors.name;
  return one;
}

/** What a typed text or a stored value counts as. */
export function asValue(value: unknown): Value {
  if (typeof value !== 'string') return (value ?? null) as Value;
  if (/^(true|false)$/i.test(value)) return value.length === 4;
  return readNumber(value) ?? value;
}

/** A text of digits, such as "01067" or "12E3". Typing makes numbers of plain digits, so it is meant as a text. */
const CODE = /^\s*[-+]?\d+(\.\d*)?(e[-+]?\d+)?\s*$/i;

const isCode = (value: unknown): value is string => typeof value === 'string' && CODE.test(value);

/** Errors that stand in cells as such. They do not count as formulas that another program could work out. */
const FAULTS: Record<string, Error> = { '#NAME?': new Error('#NAME?') };
for (const fault of [errors.nil, errors.div0, errors.value, errors.ref, errors.num, errors.na])
  FAULTS[fault.message] = fault;

/** The value of a cell. Only arithmetic and criteria read codes as numbers. */
export const heldValue = (value: unknown): Value =>
  isCode(value)
    ? value
    : typeof value === 'string' && value.startsWith('#')
      ? (FAULTS[value] ?? value)
      : asValue(value);
export const withoutCode = (value: Value): Value => (isCode(value) ? asValue(value) : value);

export const isNumber = (value: unknown) => typeof value === 'number' || value instanceof WrittenNumber;

/** The error of a formula that needs its own result. Other programs may have come close to one in many rounds. */
export const CYCLE = new Error('#CYCLE!');

/**
 * Whether a formula can't be worked out here, though another program may have done so: it holds a name, a sign or a
 * function that is unknown here, looks at too many cells, or goes in a circle.
 */
export const isUnknown = (value: Value) =>
  value === errors.name || value === errors.error || value === errors.calc || value === CYCLE;

/** A value as a number, or NaN. */
export const toNumber = (value: Value): number =>
  typeof value === 'string' ? Number(readNumber(value) ?? Number.NaN) : Number(value);

/** A number without the rounding error that a computer adds to 0.1 + 0.2 in the 17th digit. */
export const exact = (value: number) => (Number.isInteger(value) ? value : Number(value.toPrecision(15)));

/** A value within a text: days and times stay readable, and all other numbers keep each digit. */
export function toText(value: Value): string {
  if (value instanceof WrittenNumber && !isMoment(value.pattern)) return toText(value.amount);
  if (typeof value === 'boolean') return String(value).toUpperCase();
  if (value instanceof Error) return value.message;
  return String(typeof value === 'number' ? exact(value) : (value ?? ''));
}

export const numberOf = (result?: Result) => toNumber(firstOf(result));
/** A value as 1 or 0 for true or false, or NaN. */
export const truthOf = (result?: Result) => toNumber(asValue(firstOf(result)));
export const isTrue = (result?: Result) => truthOf(result) !== 0;

/** The longest text of a cell. A few formulas could double it until no phone can hold it. */
const LONGEST = 32_767;

export function joined(texts: string[], sign = ''): Value {
  const length = texts.reduce((sum, text) => sum + text.length + sign.length, 0);
  return length > LONGEST ? errors.value : texts.join(sign);
}

export const rowsOf = (result: Result = null): Value[][] => (Array.isArray(result) ? result : [[result]]);
export const firstOf = (result: Result = null): Value => (Array.isArray(result) ? (result[0]?.[0] ?? null) : result);

/** The values of a range, row by row. Long columns are read so often that flat() would take most of the time. */
export function valuesOf(result?: Result): Value[] {
  const values: Value[] = [];
  for (const row of rowsOf(result)) for (const value of row) values.push(value);
  return values;
}

export const numbersIn = (values?: Result) => valuesOf(values).filter(isNumber).map(Number);

const KINDS = ['number', 'string', 'boolean'];
const BLANKS: Record<string, Value> = { number: 0, string: '', boolean: false };

/**
 * A sum as on paper, to the 15th digit of its largest part. A computer can't hold most decimals, and what it loses of
 * them would stay where they cancel out: 100.1 + 200.2 - 300.3 is 0, and so is a bill that was paid in twelve parts.
 */
export function settled(sum: number, largest: number) {
  if (Number.isInteger(sum)) return sum;
  const scale = 10 ** (14 - Math.floor(Math.log10(Math.abs(largest))));
  return scale >= 1 && scale <= 1e22 ? Math.round(sum * scale) / scale : sum; // A larger scale would not be exact itself.
}

/** A value for comparisons: without regard to capitals, and with a blank cell as 0, "" or FALSE. */
export const folded = (value: Value) =>
  typeof value === 'string' ? value.toLowerCase() : value instanceof WrittenNumber ? value.amount : value;

/** A key that is the same for all equal values. */
export function keyOf(value: Value) {
  const key = folded(value);
  return typeof key === 'number' ? exact(key) : key;
}

/** The order of two numbers, or of two texts. Nearly all numbers that differ do so by far, and need no closer look. */
export function order(x: number, y: number) {
  if (x === y) return 0;
  const isNear = typeof x === 'number' && Math.abs(x - y) <= 1e-14 * Math.abs(x);
  return isNear && settled(x - y, x) === 0 ? 0 : x < y ? -1 : 1;
}

/** The order of two values, below 0 when the first comes first: numbers, then texts, then FALSE and TRUE. */
export function compare(one: Value, other: Value): number {
  if (typeof one === 'number' && typeof other === 'number') return order(one, other); // A fast path for long columns of numbers.
  const [a, b] = [folded(one), folded(other)];
  const x = (a ?? BLANKS[typeof b] ?? 0) as number;
  const y = (b ?? BLANKS[typeof a] ?? 0) as number;
  const kinds = KINDS.indexOf(typeof x) - KINDS.indexOf(typeof y);
  return kinds || order(x, y);
}

/** Comparison signs, as tests of such an order. */
export const COMPARISONS: Record<string, (order: number) => boolean> = {
  '=': (order) => order === 0,
  '<>': (order) => order !== 0,
  '<': (order) => order < 0,
  '>': (order) => order > 0,
  '<=': (order) => order <= 0,
  '>=': (order) => order >= 0,
};
