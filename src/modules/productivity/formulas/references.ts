import { parseA1Ref, type ReferenceA1 } from '@borgar/fx';

export function cellsOf(text: string): ReferenceA1 | undefined {
  const target = parseA1Ref(text);
  return target && 'range' in target ? target : undefined;
}

/** The numbers of rows or columns. Of all there are, the first one is enough. */
export const numbered = (first?: number | null, last?: number | null) =>
  Array.from({ length: Math.min((last ?? 0) - (first ?? 0), 10_000) + 1 }, (_, at) => (first ?? 0) + at + 1);

/** The cells that lie some rows and columns away from others. */
export function moved({ range, ...sheet }: ReferenceA1, [down = 0, right = 0, height, width]: (number | undefined)[]) {
  const [top, left] = [(range.top ?? 0) + down, (range.left ?? 0) + right];
  const bottom = height ? top + height - 1 : (range.bottom ?? 0) + down;
  const end = width ? left + width - 1 : (range.right ?? 0) + right;
  return top >= 0 && left >= 0 ? { ...sheet, range: { ...range, top, left, bottom, right: end } } : undefined;
}

/** Such as SUMIF(A1:A9,"Pen",B1), where the sum takes as many cells as the range that is searched. */
export function asLarge(cells: ReferenceA1, { range }: ReferenceA1): ReferenceA1 {
  const [top, left] = [cells.range.top ?? 0, cells.range.left ?? 0];
  const end = (from: number, first?: number | null, last?: number | null) =>
    typeof last === 'number' ? from + last - (first ?? 0) : null;
  const size = { bottom: end(top, range.top, range.bottom), right: end(left, range.left, range.right) };
  return { ...cells, range: { ...cells.range, ...size } };
}

/** Of a column the cell in the formula's own row, and of a row the one in its own column. */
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
