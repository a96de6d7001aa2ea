import { MOST_CELLS } from './spreading';
import { sum } from './sums';
import { errors, isNumber, isTrue, type Result, rowsOf, type Value, valuesOf, type Work } from './values';

type Rows = number[][];

const dot = (a: number[], b: number[]) => a.reduce((total, one, at) => total + one * (b[at] ?? 0), 0);

/** The numbers of a range for a regression. With anything else in it, there is none. */
export function numbersOf(result: Result): Rows {
  const rows = rowsOf(result);
  if (!rows.every((row) => row.every(isNumber))) throw errors.value;
  return rows.map((row) => row.map(Number));
}

/**
 * An orthogonal basis of the columns, and how they are made of it. A column that says nothing new has no direction of
 * its own.
 */
function directionsOf(columns: Rows) {
  const directions: Rows = [];
  const shares = columns.map((column) => {
    let rest = column;
    const share = columns.map(() => 0);
    for (
      let round = 0;
      round < 2;
      round++ // The second round removes the rounding errors of the first one.
    )
      for (const [at, direction] of directions.entries()) {
        const part = dot(direction, rest);
        share[at] = (share[at] ?? 0) + part;
        rest = rest.map((one, row) => one - part * (direction[row] ?? 0));
      }
    const length = Math.sqrt(dot(rest, rest));
    const isNew = length > 1e-12 * Math.sqrt(dot(column, column));
    directions.push(rest.map((one) => (isNew ? one / length : 0)));
    share[directions.length - 1] = isNew ? length : 0;
    return share;
  });
  return { directions, shares };
}

/** The factors with which the columns add up to the given shares. */
function solve(shares: Rows, wanted: number[]) {
  const factors = wanted.map(() => 0);
  for (let at = wanted.length - 1; at >= 0; at--) {
    const others = sum(factors.map((factor, place) => (place > at ? factor * (shares[place]?.[at] ?? 0) : 0)));
    const own = shares[at]?.[at] ?? 0;
    factors[at] = own ? ((wanted[at] ?? 0) - others) / own : 0;
  }
  return factors;
}

/** The known values as columns. They stand in one line, or in several: a column or a row for each. */
function columnsOf(ys: Rows, xs: Rows | undefined): Rows {
  const count = ys.length * (ys[0]?.length ?? 0);
  if (!xs) return [Array.from({ length: count }, (_, at) => at + 1)];
  if (xs.length * (xs[0]?.length ?? 0) === count) return [xs.flat()];
  const isColumn = ys[0]?.length === 1;
  const columns = isColumn ? (xs[0] ?? []).map((_, at) => xs.map((row) => row[at] ?? 0)) : xs;
  if (columns[0]?.length !== count) throw errors.ref;
  return columns;
}

const meanOf = (list: number[]) => sum(list) / list.length;

/** The line, or the plane, that comes closest to all points (least squares), with what is left beside it. */
function closest(ys: Rows, xs: Rows | undefined, hasBase: boolean) {
  const columns = columnsOf(ys, xs);
  const points = ys.flat();
  if (columns.length ** 2 * points.length > 20 * MOST_CELLS) throw errors.calc;
  const [middles, height] = hasBase ? [columns.map(meanOf), meanOf(points)] : [columns.map(() => 0), 0];
  const centred = columns.map((column, at) => column.map((x) => x - (middles[at] ?? 0)));
  const raised = points.map((y) => y - height);
  const { directions, shares } = directionsOf(centred);
  const slopes = solve(
    shares,
    directions.map((direction) => dot(direction, raised)),
  );
  const base = height - dot(slopes, middles);
  const left = raised.map(
    (y, row) =>
      y -
      dot(
        slopes,
        centred.map((column) => column[row] ?? 0),
      ),
  );
  const used = shares.filter((share, at) => share[at]).length;
  return { columns, middles, shares, slopes, base, used, all: dot(raised, raised), rest: dot(left, left), points };
}

/** LINEST: the slopes from the last column to the first, then the intercept, and below them the statistics. */
function describe(ys: Rows, xs: Rows | undefined, hasBase: boolean, isWhole: boolean): Value[][] {
  const { middles, shares, slopes, base, used, all, rest, points } = closest(ys, xs, hasBase);
  const line: Value[] = [...slopes].reverse();
  if (!isWhole) return [[...line, base]];
  const freedom = points.length - used - (hasBase ? 1 : 0);
  const error = Math.sqrt(rest / freedom);
  const parts = slopes.map((_, at) =>
    solve(
      shares,
      slopes.map((__, place) => (place === at ? 1 : 0)),
    ),
  );
  const errorsOf = slopes.map((_, at) => error * Math.sqrt(sum(parts.map((part) => (part[at] ?? 0) ** 2))));
  const baseError = error * Math.sqrt(1 / points.length + sum(parts.map((part) => dot(part, middles) ** 2)));
  const filled = (...values: Value[]): Value[] => [...values, ...line.slice(1).map(() => errors.na)];
  return [
    [...line, base],
    [...errorsOf.reverse(), hasBase ? baseError : errors.na],
    filled(1 - rest / all, error),
    filled((all - rest) / used / (rest / freedom), freedom),
    filled(all - rest, rest),
  ];
}

/** Where the fitted line leads for other points, or for the same ones. */
function follow(ys: Rows, xs: Rows | undefined, others: Rows | undefined, hasBase: boolean): Value[][] {
  const { columns, slopes, base } = closest(ys, xs, hasBase);
  const valueAt = (row: number, from: Rows) =>
    base +
    dot(
      slopes,
      from.map((column) => column[row] ?? 0),
    );
  if (!others) {
    let at = 0;
    return ys.map((row) => row.map(() => valueAt(at++, columns)));
  }
  if (slopes.length === 1) return others.map((row) => row.map((x) => base + x * (slopes[0] ?? 0)));
  if (ys[0]?.length === 1) return others.map((row) => [base + dot(slopes, row)]);
  return [(others[0] ?? []).map((_, at) => valueAt(at, others))];
}

const given = (result?: Result) =>
  valuesOf(result).every((value) => value === null) ? undefined : numbersOf(result ?? null);
const logs = (ys: Result = null) => numbersOf(ys).map((row) => row.map(Math.log));
const raised = (rows: Value[][], count = rows.length) =>
  rows.map((row, at) => (at < count ? row.map((value) => (isNumber(value) ? Math.exp(Number(value)) : value)) : row));

/** The library knows one column of known values alone, and neither LINEST's statistics nor a line through 0. */
export const regressions: Record<string, Work> = {
  LINEST: (ys = null, xs, hasBase, isWhole = false) =>
    describe(numbersOf(ys), given(xs), isTrue(hasBase ?? true), isTrue(isWhole)),
  LOGEST: (ys, xs, hasBase, isWhole = false) =>
    raised(describe(logs(ys), given(xs), isTrue(hasBase ?? true), isTrue(isWhole)), 1),
  TREND: (ys = null, xs, others, hasBase) => follow(numbersOf(ys), given(xs), given(others), isTrue(hasBase ?? true)),
  GROWTH: (ys, xs, others, hasBase) => raised(follow(logs(ys), given(xs), given(others), isTrue(hasBase ?? true))),
};
