import { takesRange } from '@/shared/formulaRanges';

import { errors, firstOf, type Result, rowsOf, type Value } from './values';

/** How many cells two lists may make together. */
export const MOST_CELLS = 1_000_000;

/** The value of a range at a place. A single row, column or value is repeated; beyond the end of others there is none. */
export function partAt(rows: Value[][], row: number, column: number): Value {
  const line = rows.length === 1 ? rows[0] : rows[row];
  const value = line?.length === 1 ? line[0] : line?.[column];
  return value === undefined ? errors.na : value;
}

/**
 * Works out a value, or one for each cell where a side is a range. Its loops are plain, since whole columns go through
 * them.
 */
export function eachCell(sides: Result[], work: (...values: Value[]) => Value, most = MOST_CELLS): Result {
  if (!sides.some(Array.isArray)) return work(...(sides as Value[]));
  const tables = sides.map(rowsOf);
  const height = Math.max(...tables.map((rows) => rows.length));
  const width = Math.max(...tables.map((rows) => rows[0]?.length ?? 0));
  if (height * width > most) return errors.calc;
  const values: Value[] = sides.map(() => null);
  const results: Value[][] = [];
  for (let row = 0; row < height; row++) {
    const line: Value[] = [];
    for (let column = 0; column < width; column++) {
      for (let side = 0; side < tables.length; side++) values[side] = partAt(tables[side] ?? [], row, column);
      line.push(work(...values));
    }
    results.push(line);
  }
  return results;
}

/** How often a formula may call a function for a list: some go through long ranges each time. */
export const MOST_CALLS = 20_000;

/**
 * Functions whose first argument decides between the others. These may be ranges and stay whole, unless the first one
 * is a range itself.
 */
const DECIDES = /^(IF|IFERROR|IFNA|CHOOSE|SWITCH)$/;

/** Gives a function one value after the other where it takes single ones and is given a range, as in LEN(A1:A9). */
export function spread(name: string, args: Result[], work: (args: Result[]) => Result): Result {
  if (!args.some(Array.isArray) || (DECIDES.test(name) && !Array.isArray(args[0]))) return work(args);
  const places = [...args.keys()].filter((place) => Array.isArray(args[place]) && !takesRange(name, place));
  if (places.length === 0) return work(args);
  const sides = places.map((place) => args[place] ?? null);
  const workWith = (...values: Value[]) => {
    const given = [...args];
    for (const [index, place] of places.entries()) given[place] = values[index] ?? null;
    return firstOf(work(given));
  };
  return eachCell(sides, workWith, MOST_CALLS);
}
