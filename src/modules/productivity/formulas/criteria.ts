import { flat, once, placesIn } from './places';
import { countBeyond } from './rankings';
import {
  asValue,
  COMPARISONS,
  compare,
  errors,
  firstOf,
  folded,
  isNumber,
  keyOf,
  order,
  type Result,
  readingsOf,
  rowsOf,
  toText,
  type Value,
  withoutCode,
} from './values';

type Criterion = {
  wanted: Value;
  /** The single value that a criterion asks for, if it does. */
  key?: Value;
  /** The days and times that it may mean as well, if it is a written one. */
  moments?: number[];
  fits: (value: Value) => boolean;
};

/** A part of a pattern: "*" stands for any text, "?" for any character, and "~" before them takes them as they are. */
const PART = /~[*?~]|[\s\S]/g;

/** Whether a text matches a pattern, in time that grows with its length and no faster. */
export function isLike(text: string, pattern: string): boolean {
  const parts = pattern.match(PART) ?? [];
  let at = 0;
  let part = 0;
  let star = -1;
  let taken = 0;
  while (at < text.length) {
    if (parts[part] === '*') {
      star = part++;
      taken = at;
    } else if (parts[part] === '?' || parts[part]?.at(-1) === text[at]) {
      part++;
      at++;
    } else if (star >= 0) {
      part = star + 1; // The last "*" takes one character more.
      at = ++taken;
    } else return false;
  }
  return parts.slice(part).every((rest) => rest === '*');
}

/** The day or time that a criterion names, in each way in which it can be read. */
function momentsIn(text: string): number[] {
  const readings = /\d/.test(text) ? readingsOf(text) : [];
  return readings.every(isNumber) ? readings.map(Number) : [];
}

/** What a criterion asks of a cell: ">5", "<>Pen", "P*", 7. */
export function criterion(wanted: Value): Criterion {
  const [, sign = '=', rest = ''] = /^(<=|>=|<>|<|>|=)?([\s\S]*)$/.exec(toText(folded(wanted) ?? 0)) ?? [];
  const key = keyOf(asValue(rest));
  const fits = COMPARISONS[sign] ?? Boolean;
  const isEqual = sign === '=' || sign === '<>';
  const moments = typeof key === 'string' ? momentsIn(rest) : [];
  if (moments.length > 0)
    return {
      wanted,
      ...(sign === '=' && { key, moments }),
      fits: (value) => {
        if (!isNumber(value)) return (isEqual && keyOf(value) === key) === (sign !== '<>');
        const [one = false, other] = moments.map((moment) => fits(order(Number(value), moment)));
        if (one !== other) throw errors.name; // Nobody knows which day was meant, but the program that wrote the formula.
        return one;
      },
    };
  const isFit = (held: Value) => {
    const value = sign === '=' && typeof key === 'number' ? withoutCode(held) : held;
    if (typeof key === 'number' && isNumber(value)) return fits(order(Number(value), key)); // A fast path for long columns of numbers.
    return typeof value === typeof key ? fits(compare(value, key)) : sign === '<>';
  };
  if (typeof key !== 'string' || !isEqual) return { wanted, fits: isFit, ...(sign === '=' && { key }) };
  const isWanted = (value: Value) => {
    if (value instanceof Error) return value.message.toLowerCase() === key; // A criterion such as "#N/A" asks for errors.
    return key === '' ? (value ?? '') === '' : typeof value === 'string' && isLike(value.toLowerCase(), key);
  };
  const isPlain = sign === '=' && key !== '' && !/^#|[*?~]/.test(key);
  return { wanted, fits: (value) => isWanted(value) === (sign === '='), ...(isPlain && { key }) };
}

/** An index of codes by the numbers that they say: a criterion finds both. */
const codesIn = once((cells) =>
  placesIn(cells.map((row) => row.map((value) => (typeof value === 'string' ? withoutCode(value) : null)))),
);

/** A cache of what was found in a range by its last criteria: many sums ask the same. */
const answers = once(() => new Map<string, number[]>());
const ANSWERS = 100;

/** The places of the cells that meet a criterion. */
function placesOf(range: Value[][], { wanted, key, moments = [], fits }: Criterion): number[] {
  if (key !== undefined && !moments.some((moment) => placesIn(range).has(moment))) {
    const [places = [], codes = []] = [
      placesIn(range).get(key),
      typeof key === 'number' ? codesIn(range).get(key) : [],
    ];
    return codes.length > 0 ? [...places, ...codes].sort((a, b) => a - b) : places;
  }
  const known = answers(range);
  const name = toText(wanted);
  const answer = known.get(name);
  if (answer) return answer;
  const places: number[] = [];
  for (const [at, value] of flat(range).entries()) if (fits(value)) places.push(at);
  if (known.size === ANSWERS) known.clear();
  known.set(name, places);
  return places;
}

export const isSameSize = (one: Value[][], other: Value[][]) =>
  one.length === other.length && one[0]?.length === other[0]?.length;

/** The values beside which every criterion is met. Ranges and criteria take turns. */
export function chosen(values: Result | undefined, pairs: Result[]): Value[] {
  const criteria = pairs.flatMap((range, at) => {
    const cells = rowsOf(range);
    return at % 2 ? [] : [{ range: cells, cells: flat(cells), ...criterion(firstOf(pairs[at + 1])) }];
  });
  if (!criteria.every(({ range }) => isSameSize(range, rowsOf(values)))) throw errors.value;
  const first = criteria.find(({ key }) => key !== undefined) ?? criteria[0];
  const others = criteria.filter((one) => one !== first);
  const isChosen = (place: number) => others.every(({ cells, fits }) => fits(cells[place] ?? null));
  const all = flat(rowsOf(values));
  return first
    ? placesOf(first.range, first)
        .filter(isChosen)
        .map((place) => all[place] ?? null)
    : [];
}

/** How many cells meet a criterion. */
export function countOf(range: Result = null, wanted: Result = null): number {
  const [, sign = '', limit = ''] = /^([<>]=?)([^>].*)$/.exec(toText(folded(firstOf(wanted)))) ?? [];
  const number = asValue(limit);
  return isNumber(number) ? countBeyond(range, sign, Number(number)) : chosen(range, [range, wanted]).length;
}
