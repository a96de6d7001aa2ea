import type { WorkbookSheet } from '@/shared/sheets';
import { usedExtent } from '@/shared/workbook';

import type { CellPosition } from './editing';

/** The size of a cell: wide enough for a date, high enough for a thumb. */
export const CELL = { width: 96, height: 36 };
export const ROW_HEAD = 40;

const MOST = { rows: 40, columns: 12 };
const LEAST = { rows: 30, columns: 10 };

/** How much of a sheet the grid shows: what is filled and some room beyond, within what a phone draws at once. */
export function gridSize(sheet: WorkbookSheet, { row, column }: CellPosition) {
  const { rows, cols } = usedExtent(sheet);
  return {
    rows: Math.min(MOST.rows, Math.max(LEAST.rows, rows + 5, row + 1)),
    columns: Math.min(MOST.columns, Math.max(LEAST.columns, cols + 2, column + 1)),
    /** Whether some of the sheet lies beyond the grid. It is kept and counts. */
    isCut: rows > MOST.rows || cols > MOST.columns,
  };
}
