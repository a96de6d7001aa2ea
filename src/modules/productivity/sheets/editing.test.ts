import { expect, test, vi } from 'vitest';

import { emptyWorkbook, type WorkbookSheet } from '@/shared/sheets';
import { ensureWorkbook, setCellInSheet } from '@/shared/workbook';

import { createEditing, rawAt } from './editing';

const at = (row: number, column: number) => ({ row, column });

function open() {
  const save = vi.fn();
  const editing = createEditing(emptyWorkbook(), save);
  const { getState } = editing.store;
  const cells = (sheet = getState().sheetId) => getState().workbook.sheets[sheet]?.cellData;
  return { ...editing, save, cells, raw: () => rawAt(getState()), typed: () => getState().typed };
}

test('what is typed goes into its cell when another one, another sheet or a new one is opened', () => {
  const sheet = open();
  sheet.type('7');
  sheet.press(at(1, 0));
  sheet.type('=A1*2');
  sheet.hold(at(0, 0));
  expect(sheet.typed()).toBe('7');
  sheet.type('8');
  sheet.addSheet();
  expect([sheet.cells(), sheet.cells('sheet-1')]).toEqual([{}, { 0: { 0: { v: 8 } }, 1: { 0: { f: '=A1*2' } } }]);
  sheet.type('9');
  sheet.openSheet('sheet-1');
  expect([sheet.raw(), sheet.save.mock.calls.length]).toEqual(['8', 5]);
  expect(sheet.store.getState().workbook.sheetOrder).toHaveLength(2);
});

test('a press on the cell that is being changed gives the change up', () => {
  const sheet = open();
  sheet.begin();
  sheet.type('7');
  sheet.press(at(0, 0));
  sheet.commit();
  expect([sheet.raw(), sheet.save.mock.calls]).toEqual(['', []]);
});

test('a cell that was only looked at stays as it is, and nothing is saved', () => {
  const sheet = open();
  sheet.show(ensureWorkbook({ sheetOrder: ['a'], sheets: { a: { cellData: { 0: { 0: { v: '007' } } } } } }));
  sheet.begin();
  sheet.commit();
  expect([sheet.cells(), sheet.save.mock.calls]).toEqual([{ 0: { 0: { v: '007' } } }, []]);
});

test('what was written elsewhere appears in place, and a look at a cell does not write over it', () => {
  const sheet = open();
  sheet.press(at(0, 1));
  sheet.begin();
  const theirs = setCellInSheet(emptyWorkbook().sheets['sheet-1'] as WorkbookSheet, 0, 1, 'Theo');
  sheet.renew({ ...emptyWorkbook(), sheets: { 'sheet-1': theirs } });
  expect(sheet.raw()).toBe('Theo');
  sheet.commit();
  expect([sheet.raw(), sheet.save.mock.calls]).toEqual(['Theo', []]);
});
