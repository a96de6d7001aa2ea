import type { ReferenceA1 } from '@borgar/fx';

import type { Workbook } from '@/shared/sheets';
import { usedExtent } from '@/shared/workbook';

import { errors, type Result, rowsOf, type Value } from './values';

export type At<Answer> = (sheet: string, row: number, column: number) => Answer;
/**
 * What a formula reads of cells: usually their values; those that are no subtotals; all that the formula of one cell
 * gives; or its text.
 */
type Way = 'no subtotals' | 'list' | 'formula';
export type Read = (cells: ReferenceA1, sheet: string, way?: Way) => Result;

/** How many cells the ranges of a workbook may hold together before its formulas are given up. */
const PATIENCE = 3_000_000;

/** How many ranges are cached. */
const RANGES = 100;

/** Rows below this one count only where the workbook has any. */
const ROWS = 10_000;

/** How the formulas of a workbook read its cells. */
export function rangeReader({ sheetOrder, sheets }: Workbook, valueAt: At<Value>, listAt: At<Result>): Read {
  /** The sheets by their names. Of several with the same name, the first one has it. */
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
    const width = (right ?? 255) - start + 1;
    const height = Math.max(0, end - first + 1);
    const head = `${sheet}!${first}:${start}:${width}`;
    const known = longest.get(head) ?? [];
    const lines = known.slice(0, height);
    const cost = (height - lines.length) * width;
    if (cost > patience) return undefined;
    const blank: Value[] = Array(width).fill(null);
    for (let row = first + lines.length; row < first + height; row++)
      lines.push(sheets[sheet]?.cellData[row] ? blank.map((_, across) => valueAt(sheet, row, start + across)) : blank);
    patience -= cost; // The cost is counted only now, since long work is broken off and begins again.
    if (lines.length > known.length) longest.set(head, lines);
    return lines;
  }

  /** The values of a range without subtotals, so that a grand total over a whole column counts each amount once. */
  const withoutSubtotals = (cells: Value[][], sheet: string, { top, left }: ReferenceA1['range']) =>
    cells.map((line, down) => {
      const row = sheets[sheet]?.cellData[(top ?? 0) + down] ?? {};
      return line.map((value, across) =>
        /(SUBTOTAL|AGGREGATE)\(/i.test(row[(left ?? 0) + across]?.f ?? '') ? null : value,
      );
    });

  function readSheet(sheet: string, range: ReferenceA1['range'], way?: Way): Result {
    const { top, left, bottom, right } = range;
    if (way === 'formula') return sheets[sheet]?.cellData[top ?? 0]?.[left ?? 0]?.f ?? errors.na;
    if (top !== null && left !== null && top === bottom && left === right && way !== 'no subtotals')
      return way === 'list' ? listAt(sheet, top, left) : valueAt(sheet, top, left);
    const key = `${sheet}!${top}:${left}:${bottom}:${right}`;
    const cells = ranges.get(key) ?? readRange(sheet, range);
    if (!cells) return errors.calc;
    if (ranges.size === RANGES && !ranges.has(key)) ranges.clear();
    ranges.set(key, cells);
    return way === 'no subtotals' ? withoutSubtotals(cells, sheet, range) : cells;
  }

  /** The sheets of a name: one, or all from one to another, as in Jan:Mar!B1. */
  function sheetsNamed(name: string): string[] {
    const id = ids.get(name);
    if (id) return [id];
    const ends = name.split(':').map((one) => sheetOrder.indexOf(ids.get(one) ?? ''));
    return ends.length === 2 && !ends.includes(-1) ? sheetOrder.slice(Math.min(...ends), Math.max(...ends) + 1) : [];
  }

  return ({ context, range }, from, way) => {
    if ((context?.length ?? 0) > 1) return errors.name; // The cell is in another workbook.
    const [sheet, ...others] = context?.length ? sheetsNamed(String(context.at(-1)).toLowerCase()) : [from];
    if (!sheet) return errors.ref;
    if (others.length === 0) return readSheet(sheet, range, way);
    return [sheet, ...others].flatMap((one) => rowsOf(readSheet(one, range, way)));
  };
}
