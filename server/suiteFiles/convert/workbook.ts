import { emptyWorkbook, type SheetCell, type Workbook, type WorkbookSheet } from '@/shared';

type Cells = WorkbookSheet['cellData'];
export type NamedCells = { name: string; cellData: Cells };

/** The largest sheet. */
export const [MOST_ROWS, MOST_COLUMNS] = [10_000, 256];

/** "AB12" is row 11 and column 27. */
export function placeOf(name: string) {
  const [, letters = '', row] = /^([A-Z]+)(\d+)$/.exec(name) ?? [];
  const column = [...letters].reduce((sum, letter) => 26 * sum + letter.charCodeAt(0) - 64, 0) - 1;
  return { row: Number(row) - 1, column };
}

const keysOf = (record: object) => Object.keys(record).map(Number);

/** A workbook of these sheets, each at least as large as an empty one. */
export function workbookOf(title: string, sheets: NamedCells[]): Workbook {
  const { sheets: blank, ...book } = emptyWorkbook(title);
  const made = sheets.map(({ name, cellData }, index): WorkbookSheet => {
    const [rows, columns] = [keysOf(cellData), Object.values(cellData).flatMap(keysOf)];
    const sheet = { ...blank['sheet-1'], id: `sheet-${index + 1}`, name, cellData };
    return {
      ...sheet,
      rowCount: rows.reduce((most, row) => Math.max(most, row + 1), 100),
      columnCount: columns.reduce((most, column) => Math.max(most, column + 1), 26),
    };
  });
  if (made.length === 0) return emptyWorkbook(title);
  return {
    ...book,
    sheetOrder: made.map(({ id }) => id),
    sheets: Object.fromEntries(made.map((one) => [one.id, one])),
  };
}

/** Formulas begin with "=". Empty texts leave their cells empty. */
export function cellsOf(rows: (string | number)[][]): Cells {
  const asCell = (value: string | number): SheetCell =>
    String(value).startsWith('=') ? { f: String(value) } : { v: value };
  const filled = (row: (string | number)[]) =>
    Object.fromEntries(row.flatMap((value, column) => (value === '' ? [] : [[column, asCell(value)]])));
  return Object.fromEntries(rows.flatMap((row, index) => (row.length > 0 ? [[index, filled(row)]] : [])));
}
