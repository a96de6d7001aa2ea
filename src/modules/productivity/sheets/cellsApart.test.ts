import { expect, test } from 'vitest';

import { emptyWorkbook, type Workbook } from '@/shared/sheets';
import { setCellInSheet } from '@/shared/workbook';

import { merge } from '../merging';
import { cellsApart } from './cellsApart';

const BOOK = emptyWorkbook();
const [ID = ''] = BOOK.sheetOrder;

/** Types into the cells of a row. */
function typed(workbook: Workbook, row: number, ...cells: (string | undefined)[]): Workbook {
  const write = (sheet: Workbook['sheets'][string], text: string | undefined, column: number) =>
    text === undefined ? sheet : setCellInSheet(sheet, row, column, text);
  const sheet = workbook.sheets[ID];
  return sheet ? { ...workbook, sheets: { ...workbook.sheets, [ID]: cells.reduce(write, sheet) } } : workbook;
}

test('the changed cells of a large workbook are enough to save them beside what others have written', () => {
  const rows = Array.from({ length: 1000 }, (_, row) => row);
  const before = rows.reduce((book, row) => typed(book, row, 'Lamp', '£5.00', String(row)), BOOK);
  const theirs = typed(typed(before, 3, 'Harbour'), 4, undefined, '7');
  const own = typed(typed(typed(before, 3, undefined, '', '=A1'), 5, '', '', ''), 1200, 'Meadow');
  const kept = JSON.stringify(cellsApart(before, own));
  expect(kept.length).toBeLessThan(1000);
  const [start, end] = JSON.parse(kept);
  expect(merge(start, theirs, end)).toEqual(merge(before, theirs, own));
  expect(merge(start, before, end)).toEqual(own);
});
