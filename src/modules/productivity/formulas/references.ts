import { parseA1Ref, parseStructRef, type ReferenceA1 } from '@borgar/fx';

export function cellsOf(text: string): ReferenceA1 | undefined {
  const target = parseA1Ref(text);
  return target && 'range' in target ? target : undefined;
}

/** Whether a text names cells as only other programs do: "Prices", "Lamps[Price]". */
export const isName = (text: string) => Boolean(parseA1Ref(text) ?? parseStructRef(text));
/** The reference for such names, which are as far away as cells of another workbook. */
export const NAMED: ReferenceA1 = { context: ['', ''], range: { top: 0, left: 0, bottom: 0, right: 0 } };

/** The numbers of rows or columns. Of all there are, the first one is enough. */
export const numbered = (first?: number | null, last?: number | null) =>
  Array.from({ length: Math.min((last ?? 0) - (first ?? 0), 10_000) + 1 }, (_, at) => (first ?? 0) + at + 1);

/** How many rows and columns a sheet can have. */
const [ROWS, COLUMNS] = [1_048_576, 16_384];

/** The cells that lie some rows and columns away from others. */
export function moved({ range, ...sheet }: ReferenceA1, [down = 0, right = 0, height, width]: (number | undefined)[]) {
  /** A size below 0 goes up, or to the left. */
  const along = (from: number, size: number) => [Math.min(from, from + size + 1), Math.max(from, from + size - 1)];
  const [first, start] = [(range.top ?? 0) + down, (range.left ?? 0) + right];
  const [top = 0, bottom = 0] = height ? along(first, height) : [first, (range.bottom ?? ROWS - 1) + down];
  const [left = 0, end = 0] = width ? along(start, width) : [start, (range.right ?? COLUMNS - 1) + right];
  const isThere = top >= 0 && left >= 0 && bottom < ROWS && end < COLUMNS;
  return isThere ? { ...sheet, range: { ...range, top, left, bottom, right: end } } : undefined;
}

/** All cells from the first ones to the last ones, as in A1:INDEX(A:A,9). */
export function spanned({ range: one, ...sheet }: ReferenceA1, { range: other }: ReferenceA1): ReferenceA1 {
  const first = (a?: number | null, b?: number | null) => Math.min(a ?? 0, b ?? 0);
  const last = (a?: number | null, b?: number | null) =>
    typeof a === 'number' && typeof b === 'number' ? Math.max(a, b) : null;
  const corner = { top: first(one.top, other.top), left: first(one.left, other.left) };
  return {
    ...sheet,
    range: { ...one, ...corner, bottom: last(one.bottom, other.bottom), right: last(one.right, other.right) },
  };
}

/** The cells that two ranges share. */
export function shared({ range: one, ...sheet }: ReferenceA1, { range: other }: ReferenceA1): ReferenceA1 | undefined {
  const [top, left] = [Math.max(one.top ?? 0, other.top ?? 0), Math.max(one.left ?? 0, other.left ?? 0)];
  const last = (a = ROWS as number | null, b = ROWS as number | null) => Math.min(a ?? ROWS, b ?? ROWS);
  const [bottom, right] = [last(one.bottom, other.bottom), last(one.right, other.right)];
  return top <= bottom && left <= right ? { ...sheet, range: { ...one, top, left, bottom, right } } : undefined;
}

/**
 * A range of the same size as another one, such as the sum in SUMIF(A1:A9,"Pen",B1), which is as large as the range
 * that is searched.
 */
export function asLarge(cells: ReferenceA1, { range }: ReferenceA1): ReferenceA1 {
  const [top, left] = [cells.range.top ?? 0, cells.range.left ?? 0];
  const end = (from: number, first?: number | null, last?: number | null) =>
    typeof last === 'number' ? from + last - (first ?? 0) : null;
  const size = { bottom: end(top, range.top, range.bottom), right: end(left, range.left, range.right) };
  return { ...cells, range: { ...cells.range, ...size } };
}

/** The cell of a range in the formula's own row or column. */
export function ownCell({ row, column }: { row: number; column: number }, cells: ReferenceA1): ReferenceA1 | undefined {
  const { top, left, bottom, right } = cells.range;
  const isColumn = typeof left === 'number' && left === right;
  const [own, first, last] = isColumn ? [row, top, bottom] : [column, left, right];
  if ((!isColumn && top !== bottom) || own < (first ?? 0) || own > (last ?? own)) return undefined;
  return {
    ...cells,
    range: { ...cells.range, ...(isColumn ? { top: row, bottom: row } : { left: column, right: column }) },
  };
}
