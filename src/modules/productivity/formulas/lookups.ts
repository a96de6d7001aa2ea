import { isLike } from './criteria';
import { flat, once, placesIn } from './places';
import {
  compare,
  errors,
  firstOf,
  folded,
  isTrue,
  keyOf,
  numberOf,
  type Result,
  rowsOf,
  toText,
  type Value,
  type Work,
} from './values';

type Near = 'equal' | 'like' | 'smaller' | 'larger' | 'sorted' | 'falling';

/** The column or the single row in which a value is looked for. */
const lineOf = once((cells) => (cells.length === 1 ? cells : cells.map((row) => [row[0] ?? null])));

/** A range with its rows as columns. */
export const turned = once((cells) => (cells[0] ?? []).map((_, column) => cells.map((row) => row[column] ?? null)));

/**
 * A binary search for the last value that is not larger than the key. A huge key finds the last value of all, and an
 * unsorted line gives what other programs find there: once the value itself is met, nothing but its equals beside it.
 */
function findSorted(key: Value, line: Value[]) {
  let [before, after] = [-1, line.length];
  let isMet = false;
  while (after - before > 1) {
    const middle = (before + after) >> 1;
    let at = middle;
    while (at < after && typeof folded(line[at] ?? null) !== typeof key) at++; // Values of other kinds are passed over.
    const order = at === after ? 1 : compare(line[at] ?? null, key);
    if (order > 0 || (isMet && order < 0)) after = middle;
    else before = at;
    isMet ||= order === 0;
  }
  return before;
}

/** The last value that is not smaller, in a falling line. */
function findFalling(key: Value, line: Value[]) {
  let last = -1;
  for (const [at, value] of line.entries()) {
    if (typeof folded(value) !== typeof key) continue;
    if (compare(value, key) < 0) break;
    last = at;
  }
  return last;
}

/** The place of a value, or of the one nearest to it; -1 where there is none. */
function find(wanted: Value, cells: Value[][], near: Near, isFromEnd = false): number {
  const line = lineOf(cells);
  const key = keyOf(wanted);
  if (near === 'sorted') return findSorted(key, flat(line));
  if (near === 'falling') {
    const same = find(wanted, cells, 'like');
    return same < 0 ? findFalling(key, flat(line)) : same;
  }
  const places = placesIn(line);
  const placeOf = (value: Value) => places.get(value)?.at(isFromEnd ? -1 : 0) ?? -1;
  if (places.has(key) || near === 'equal') return placeOf(key);
  const values = [...places.keys()];
  if (near === 'like') {
    const pattern = toText(key);
    const isFit = (value: Value) => typeof value === 'string' && isLike(value, pattern);
    const fits = /[*?~]/.test(pattern) ? values.filter(isFit).map(placeOf) : [];
    return fits.sort((a, b) => a - b).at(isFromEnd ? -1 : 0) ?? -1;
  }
  const side = near === 'smaller' ? -1 : 1;
  const beside = values.filter((value) => typeof value === typeof key && compare(value, key) * side > 0);
  return beside.length === 0 ? -1 : placeOf(beside.reduce((a, b) => (compare(a, b) * side < 0 ? a : b)));
}

/** Looks a key up in the first column of a table. The fourth argument, FALSE, asks for an exact match. */
function vlookup(key: Result, table: Value[][], column: Result, near: Result): Result {
  const row = table[find(firstOf(key) ?? 0, table, isTrue(near) ? 'sorted' : 'like')];
  if (!row) return errors.na;
  const at = Math.trunc(numberOf(column));
  return at >= 1 && at <= row.length ? (row[at - 1] ?? null) : errors.ref;
}

const MODES: Record<string, Near> = { '-1': 'smaller', '1': 'larger', '2': 'like' };
const MATCHES: Record<string, Near> = { '-1': 'falling', '0': 'like' };

/** The last two arguments of XLOOKUP and XMATCH: what may stand for the value, and from which end it is looked for. */
const findAny = (key: Result = null, keys?: Result, mode: Result = 0, way: Result = 1) =>
  find(firstOf(key), rowsOf(keys), MODES[toText(firstOf(mode))] ?? 'equal', numberOf(way) < 0);

export const lookups: Record<string, Work> = {
  VLOOKUP: (key = null, table, column = null, near = true) => vlookup(key, rowsOf(table), column, near),
  HLOOKUP: (key = null, table, row = null, near = true) => vlookup(key, turned(rowsOf(table)), row, near),
  MATCH: (key = null, cells, mode = 1) => {
    const at = find(firstOf(key) ?? 0, rowsOf(cells), MATCHES[Math.sign(numberOf(mode))] ?? 'sorted');
    return at < 0 ? errors.na : at + 1;
  },
  XMATCH: (key, cells, mode, way) => {
    const at = findAny(key, cells, mode, way);
    return at < 0 ? errors.na : at + 1;
  },
  XLOOKUP: (key, keys, values, missing, mode, way) => {
    const at = findAny(key, keys, mode, way);
    if (at < 0) return missing ?? errors.na;
    return rowsOf(keys).length === 1 ? rowsOf(values).map((row) => [row[at] ?? null]) : [rowsOf(values)[at] ?? []];
  },
  /** In a table that is wider than high, the first row is searched and the last one gives the answer. */
  LOOKUP: (key = null, cells, values) => {
    const table = rowsOf(cells);
    const lines = (table[0]?.length ?? 0) > table.length ? turned(table) : table;
    const answers = values === undefined ? lines.map((row) => row.at(-1) ?? null) : flat(rowsOf(values));
    const at = find(firstOf(key) ?? 0, lines, 'sorted');
    return at < 0 ? errors.na : (answers[at] ?? null);
  },
  INDEX: (cells, row = 0, column) => {
    const rows = rowsOf(cells);
    const [first, second] = [row, column ?? 0].map((place) => Math.trunc(numberOf(place))) as [number, number];
    if (first < 0 || second < 0) return errors.value;
    const [down, right] = rows.length === 1 && column === undefined ? [0, first] : [first, second];
    const found = down ? rows.slice(down - 1, down) : rows;
    if (found.length === 0 || right > (rows[0]?.length ?? 0)) return errors.ref;
    return right ? found.map((line) => line.slice(right - 1, right)) : found;
  },
};
