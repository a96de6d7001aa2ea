import { turned } from './lookups';
import { numbersOf } from './regressions';
import { MOST_CELLS } from './spreading';
import { errors, isTrue, numberOf, type Result, rowsOf, type Value, valuesOf, type Work } from './values';

type Rows = number[][];

const widthOf = (rows: Value[][]) => rows[0]?.length ?? 0;

/**
 * Solves a pair of matrices by elimination, after which the first one is 1 along its diagonal. Gives its determinant,
 * which is 0 if that can't be.
 */
function eliminate(matrix: Rows, beside: Rows): number {
  let size = 1;
  for (let at = 0; at < matrix.length; at++) {
    let best = at;
    for (let row = at; row < matrix.length; row++)
      if (Math.abs(matrix[row]?.[at] ?? 0) > Math.abs(matrix[best]?.[at] ?? 0)) best = row;
    const [own = [], ownBeside = []] = [matrix[best], beside[best]];
    const pivot = own[at] ?? 0;
    if (pivot === 0) return 0;
    if (best !== at) size = -size;
    for (const rows of [matrix, beside]) [rows[best], rows[at]] = [rows[at] ?? [], rows[best] ?? []];
    size *= pivot;
    for (const line of [own, ownBeside]) for (const place of line.keys()) line[place] = (line[place] ?? 0) / pivot;
    for (const [row, line] of matrix.entries()) {
      const factor = row === at ? 0 : (line[at] ?? 0);
      if (factor === 0) continue;
      for (const place of line.keys()) line[place] = (line[place] ?? 0) - factor * (own[place] ?? 0);
      const other = beside[row] ?? [];
      for (const place of other.keys()) other[place] = (other[place] ?? 0) - factor * (ownBeside[place] ?? 0);
    }
  }
  return size;
}

const unit = (size: number): Rows =>
  Array.from({ length: size }, (_, row) => Array.from({ length: size }, (__, at) => (row === at ? 1 : 0)));

/** The largest matrix. Beyond it, a phone would be busy for seconds. */
const LARGEST = 200;
function squareOf(cells?: Result): Rows {
  const matrix = numbersOf(cells ?? null);
  if (matrix.length !== widthOf(matrix)) throw errors.value;
  if (matrix.length > LARGEST) throw errors.calc;
  return matrix;
}

function multiply(one: Result = null, other: Result = null): Result {
  const [a, b] = [numbersOf(one), numbersOf(other)];
  if (widthOf(a) !== b.length) return errors.value;
  if (a.length * b.length * widthOf(b) > 10 * MOST_CELLS) return errors.calc;
  const columns = turned(b) as Rows;
  return a.map((row) => columns.map((column) => row.reduce((sum, x, at) => sum + x * (column[at] ?? 0), 0)));
}

/** Puts lists below each other. Shorter rows are filled up. */
function stack(lists: Value[][][]): Result {
  const width = lists.reduce((most, rows) => Math.max(most, widthOf(rows)), 0);
  const height = lists.reduce((sum, rows) => sum + rows.length, 0);
  if (width * height > MOST_CELLS) return errors.calc;
  return lists
    .flat()
    .map((row) => Array.from({ length: width }, (_, at) => (at < row.length ? (row[at] ?? null) : errors.na)));
}

/** The first rows, or the last ones where the number is below 0. */
const taken = (rows: Value[][], count?: Result) => {
  const wanted = Math.trunc(numberOf(count));
  return (count ?? null) === null ? rows : wanted < 0 ? rows.slice(wanted) : rows.slice(0, wanted);
};
const dropped = (rows: Value[][], count?: Result) => {
  const wanted = Math.trunc(numberOf(count));
  return wanted < 0 ? rows.slice(0, wanted) : rows.slice(wanted);
};
const chosen = (rows: Value[][], places: Result[]) =>
  places.flatMap(valuesOf).map((place) => {
    const row = rows.at(Math.trunc(numberOf(place)) - (numberOf(place) > 0 ? 1 : 0));
    if (!row || numberOf(place) === 0) throw errors.value;
    return row;
  });
const orNone = (rows: Value[][]): Result => (rows.length > 0 && widthOf(rows) > 0 ? rows : errors.calc);

/** All values in one row. The second argument leaves out blanks (1), errors (2) or both (3). */
function inLine(cells?: Result, without?: Result, isByColumn?: Result): Value[] {
  const kind = numberOf(without);
  const values = valuesOf(isTrue(isByColumn) ? turned(rowsOf(cells)) : cells);
  return values.filter((value) => !((kind % 2 === 1 && value === null) || (kind > 1 && value instanceof Error)));
}
function wrapped(cells?: Result, count?: Result, filling: Result = errors.na): Value[][] {
  const [values, width] = [valuesOf(cells), Math.trunc(numberOf(count))];
  if (!(width > 0)) throw errors.num;
  if (Math.ceil(values.length / width) * width > MOST_CELLS) throw errors.calc;
  return Array.from({ length: Math.ceil(values.length / width) }, (_, row) =>
    Array.from({ length: width }, (__, at) => {
      const place = row * width + at;
      return place < values.length ? (values[place] ?? null) : (rowsOf(filling)[0]?.[0] ?? null);
    }),
  );
}

export const matrices: Record<string, Work> = {
  TRANSPOSE: (cells) => turned(rowsOf(cells)),
  MMULT: multiply,
  MDETERM: (cells) => {
    const matrix = squareOf(cells);
    return eliminate(matrix, unit(matrix.length));
  },
  MINVERSE: (cells) => {
    const matrix = squareOf(cells);
    const inverse = unit(matrix.length);
    return eliminate(matrix, inverse) === 0 ? errors.num : inverse;
  },
  MUNIT: (size) => (numberOf(size) >= 1 && numberOf(size) <= LARGEST ? unit(Math.trunc(numberOf(size))) : errors.value),
  VSTACK: (...lists) => stack(lists.map(rowsOf)),
  HSTACK: (...lists) => {
    const all = stack(lists.map((list) => turned(rowsOf(list))));
    return Array.isArray(all) ? turned(all) : all;
  },
  TAKE: (cells, rows, columns) => orNone(turned(taken(turned(taken(rowsOf(cells), rows)), columns))),
  DROP: (cells, rows, columns) => orNone(turned(dropped(turned(dropped(rowsOf(cells), rows)), columns))),
  CHOOSEROWS: (cells, ...places) => chosen(rowsOf(cells), places),
  CHOOSECOLS: (cells, ...places) => turned(chosen(turned(rowsOf(cells)), places)),
  TOROW: (...args) => [inLine(...args)],
  TOCOL: (...args) => inLine(...args).map((value) => [value]),
  WRAPROWS: wrapped,
  WRAPCOLS: (...args) => turned(wrapped(...args)),
  EXPAND: (cells, height, width, filling = errors.na) => {
    const rows = rowsOf(cells);
    const [down, right] = [height ?? rows.length, width ?? widthOf(rows)].map((one) => Math.trunc(numberOf(one))) as [
      number,
      number,
    ];
    if (!(down >= rows.length && right >= widthOf(rows))) return errors.value;
    if (down * right > MOST_CELLS) return errors.calc;
    const rest = rowsOf(filling)[0]?.[0] ?? null;
    return Array.from({ length: down }, (_, row) =>
      Array.from({ length: right }, (__, at) =>
        row < rows.length && at < widthOf(rows) ? (rows[row]?.[at] ?? null) : rest,
      ),
    );
  },
};
