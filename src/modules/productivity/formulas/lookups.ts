import { isLike } from './criteria';
import { compare, errors, firstOf, folded, type Result, rowsOf, toNumber, toText, type Value } from './values';

type Places = Map<Value, number>;
type Near = 'equal' | 'like' | 'smaller' | 'larger';

/** Where each value of a column, or of a single row, stands first. Made once for a range, however often it is searched. */
const known = new WeakMap<Value[][], Places>();
function placesIn(cells: Value[][]): Places {
  const places = known.get(cells) ?? new Map();
  if (places.size === 0) {
    const line = cells.length === 1 ? (cells[0] ?? []) : cells.map((row) => row[0] ?? null);
    for (const [at, value] of line.entries()) if (!places.has(folded(value))) places.set(folded(value), at);
    known.set(cells, places);
  }
  return places;
}

/** Where a value stands, or the one that is nearest to it; -1 where there is none. */
function find(wanted: Value, cells: Value[][], near: Near): number {
  const key = folded(wanted);
  const places = placesIn(cells);
  const exact = places.get(key);
  if (exact !== undefined || near === 'equal') return exact ?? -1;
  if (near === 'like') {
    const pattern = toText(key);
    const isFit = ([value]: [Value, number]) => typeof value === 'string' && isLike(value, pattern);
    return /[*?]/.test(pattern) ? ([...places].find(isFit)?.[1] ?? -1) : -1;
  }
  const side = near === 'smaller' ? -1 : 1;
  const beside = [...places].filter(([value]) => typeof value === typeof key && compare(value, key) * side > 0);
  return beside.sort(([a], [b]) => compare(a, b) * side)[0]?.[1] ?? -1;
}

const isOff = (switched: Result | undefined) => switched !== undefined && toNumber(firstOf(switched)) === 0;
const turned = (cells: Value[][]) => (cells[0] ?? []).map((_, column) => cells.map((row) => row[column] ?? null));

/** By the first column of a table. The fourth argument, FALSE, asks for the value itself. */
function vlookup(key: Result, table: Value[][], column: Result, near?: Result): Result {
  const row = table[find(firstOf(key), table, isOff(near) ? 'like' : 'smaller')];
  if (!row) return errors.na;
  const at = Math.trunc(toNumber(firstOf(column)));
  return at >= 1 && at <= row.length ? (row[at - 1] ?? null) : errors.ref;
}

const XLOOKUP_MODES: Record<string, Near> = { '-1': 'smaller', '1': 'larger', '2': 'like' };

export const lookups: Record<string, (...args: Result[]) => Result> = {
  VLOOKUP: (key = null, table, column = null, near) => vlookup(key, rowsOf(table), column, near),
  HLOOKUP: (key = null, table, row = null, near) => vlookup(key, turned(rowsOf(table)), row, near),
  MATCH: (key, cells, mode = 1) => {
    const way = toNumber(firstOf(mode));
    const at = find(firstOf(key), rowsOf(cells), way === 0 ? 'like' : way < 0 ? 'larger' : 'smaller');
    return at < 0 ? errors.na : at + 1;
  },
  XLOOKUP: (key, keys, values, missing = errors.na, mode = 0) => {
    const at = find(firstOf(key), rowsOf(keys), XLOOKUP_MODES[toText(firstOf(mode))] ?? 'equal');
    if (at < 0) return missing;
    return rowsOf(keys).length === 1 ? rowsOf(values).map((row) => [row[at] ?? null]) : [rowsOf(values)[at] ?? []];
  },
  INDEX: (cells, row = 0, column = 0) => {
    const rows = rowsOf(cells);
    const [first, second] = [row, column].map((place) => Math.trunc(toNumber(firstOf(place)))) as [number, number];
    const [down, right] = rows.length === 1 && !second ? [0, first] : [first, second];
    const found = down ? rows.slice(down - 1, down) : rows;
    if (found.length === 0 || right > (rows[0]?.length ?? 0)) return errors.ref;
    return right ? found.map((line) => line.slice(right - 1, right)) : found;
  },
};
