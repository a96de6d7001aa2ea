import type { SuiteFile } from './suiteFiles';

/**
 * A cell. A formula begins with "=". One that came with a file may bring along "v", what the file showed for it, which
 * stays where the formula can't be worked out here. "pattern" is the number format, such as "0%", "£#,##0.00" or
 * "yyyy-mm-dd"; "@" keeps a text one that looks like more.
 */
export type SheetCell = { f?: string; v?: string | number | boolean | null; pattern?: string };

export type WorkbookSheet = {
  id: string;
  name: string;
  rowCount: number;
  columnCount: number;
  /** The cells that hold something, by row, then by column, both counted from 0. */
  cellData: Record<string, Record<string, SheetCell>>;
};

/** The content of a spreadsheet. */
export type Workbook = {
  id: string;
  name: string;
  appVersion: string;
  locale: string;
  sheetOrder: string[];
  sheets: Record<string, WorkbookSheet>;
  styles: Record<string, unknown>;
};

export type Spreadsheet = SuiteFile & {
  /** The workbook, stored as it came, so it may be anything. */
  workbook?: unknown;
  sheetCount: number;
  lastEditedBy: string;
};

export const emptyWorkbook = (name = 'Sheet1'): Workbook => ({
  id: 'workbook',
  name,
  appVersion: '0.25.1',
  locale: 'enUS',
  sheetOrder: ['sheet-1'],
  sheets: { 'sheet-1': { id: 'sheet-1', name: 'Sheet1', rowCount: 100, columnCount: 26, cellData: {} } },
  styles: {},
});
