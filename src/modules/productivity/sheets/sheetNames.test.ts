import { expect, test } from 'vitest';

import { emptyWorkbook, type Workbook, type WorkbookSheet } from '@/shared/sheets';

import { merge } from '../merging';
import { besideTheirs, newSheetName } from './sheetNames';

/** A workbook with some sheets more, each by its id with its name and the formula in its first cell. */
function withSheets(book: Workbook, ...more: [id: string, name: string, f?: string][]): Workbook {
  const sheets = more.map(([id, name, f]) => {
    const cellData: WorkbookSheet['cellData'] = f ? { 0: { 0: { f } } } : {};
    return [id, { id, name, rowCount: 100, columnCount: 26, cellData }] as const;
  });
  const order = [...book.sheetOrder, ...more.map(([id]) => id)];
  return { ...book, sheetOrder: order, sheets: { ...book.sheets, ...Object.fromEntries(sheets) } };
}

test('two people who add a sheet at the same time get two names, and their formulas read their own', () => {
  const before = emptyWorkbook();
  const theirs = withSheets(before, ['a', 'Sheet2', '=Sheet2!B1']);
  const own = withSheets(before, ['b', 'Sheet2', `=SUM(Sheet2!B1:B9,'sheet2'!C1,OldSheet2!A1,"Sheet2!")`]);
  const both = withSheets(theirs, ['b', 'Sheet3', `=SUM(Sheet3!B1:B9,Sheet3!C1,OldSheet2!A1,"Sheet2!")`]);
  expect(merge(before, theirs, besideTheirs(theirs, own))).toEqual(both);
  // The editor still shows the former name when the next formula is written.
  const next = withSheets(own, ['c', 'Plan', '=Sheet2!B1']);
  expect(merge(own, both, besideTheirs(both, next))).toEqual(withSheets(both, ['c', 'Plan', '=Sheet3!B1']));
  expect(besideTheirs(both, {} as Workbook)).toEqual({});
  expect(newSheetName(withSheets(before, ['c', 'SHEET3']))).toBe('Sheet4');
});
