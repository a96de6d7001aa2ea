import type { ReferenceA1 } from '@borgar/fx';

import type { Workbook } from '@/shared/sheets';
import { usedExtent } from '@/shared/workbook';

import { errors, type Result, type Value } from './values';

export type At<Answer> = (sheet: string, row: number, column: number) => Answer;
export type Read = (cells: ReferenceA1, sheet: string, withoutSubtotals?: boolean) => Result;

/** So many cells the ranges of a workbook may hold together, before its formulas are given up. */
const PATIENCE = 3_000_000;

/** So many ranges are remembered. */
const RANGES = 100;

/** Rows below this one count only where the workbook has any. */
const ROWS = 10_000;

/** How the formulas of a workbook read its cells. */
export function rangeReader({ sheetOrder, sheets }: Workbook, valueAt: At<Value>): Read {
  /** Of sheets with the same name, the first one has it. */
  const ids = new Map([...sheetOrder].reverse().map((id) => [sheets[id]?.name.toLowerCase(), id]));
  let usedRows = 0;
  const ranges = new Map<string, Value[][]>();
  /** The longest range that was read from each first row: a running total goes on where the one above it ended. */
  const longest = new Map<string, Value[][]>();
  let patience = PATIENCE;

  function readRange(sheet: string, { top, left, bottom, right }: ReferenceA1['range']): Value[][] | undefined {
    usedRows ||= Math.max(...Object.values(sheets).map((one) => usedExtent(one).rows));
    const end = Math.min(bottom ?? usedRows - 1, Math.max(usedRows, ROWS) - 1);
    const [first, start] = [top ?? 0, left ?? 0];
    const blank: Value[] = Array((right ?? 255) - start + 1).fill(null);
    const height = Math.max(0, end - first + 1);
    const head = `${sheet}!${first}:${start}:${blank.length}`;
    const known = longest.get(head) ?? [];
    const lines = known.slice(0, height);
    const cost = (height - lines.length) * blank.length;
    if (cost > patience) return undefined;
    for (let row = first + lines.length; row < first + height; row++)
      lines.push(sheets[sheet]?.cellData[row] ? blank.map((_, across) => valueAt(sheet, row, start + across)) : blank);
    patience -= cost; // Not before, since long work is broken off and begins again.
    if (lines.length > known.length) longest.set(head, lines);
    return lines;
  }

  /** A subtotal counts no other one, so that a grand total over a whole column counts each amount once. */
  const withoutSubtotals = (cells: Value[][], sheet: string, { top, left }: ReferenceA1['range']) =>
    cells.map((line, down) => {
      const row = sheets[sheet]?.cellData[(top ?? 0) + down] ?? {};
      return line.map((value, across) => (/SUBTOTAL\(/i.test(row[(left ?? 0) + across]?.f ?? '') ? null : value));
    });

  return ({ context, range }, from, isSubtotal) => {
    if ((context?.length ?? 0) > 1) return errors.name; // In another workbook.
    const sheet = context?.length ? ids.get(context.at(-1)?.toLowerCase()) : from;
    if (!sheet) return errors.ref;
    const { top, left, bottom, right } = range;
    if (top !== null && left !== null && top === bottom && left === right) return valueAt(sheet, top, left);
    const key = `${sheet}!${top}:${left}:${bottom}:${right}`;
    const cells = ranges.get(key) ?? readRange(sheet, range);
    if (!cells) return errors.calc;
    if (ranges.size === RANGES && !ranges.has(key)) ranges.clear();
    ranges.set(key, cells);
    return isSubtotal ? withoutSubtotals(cells, sheet, range) : cells;
  };
}
