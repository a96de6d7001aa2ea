import { convertBinary } from '@borgar/xlsx-convert';
import { zipSync } from 'fflate';
import { format, isDateFormat, isPercentFormat } from 'numfmt';
import Papa from 'papaparse';

import type { SheetCell, WorkbookSheet } from '@/shared';

import { refuse } from '../../core/refusals';
import { readText } from './texts';
import { unpack } from './unpack';
import { workbookOf } from './workbook';

type Cells = WorkbookSheet['cellData'];

const [MOST_ROWS, MOST_COLUMNS] = [10_000, 256];

function put(cells: Cells, row: number, column: number, cell: SheetCell) {
  if (row >= MOST_ROWS || column >= MOST_COLUMNS) refuse(413, 'This spreadsheet is too large to edit here.');
  cells[row] ??= {};
  cells[row][column] = cell;
}

function datePattern(value: number) {
  if (value < 1) return 'hh:mm';
  return value % 1 ? 'yyyy-mm-dd hh:mm' : 'yyyy-mm-dd';
}

/** Cells have no looks here, so dates and percentages become texts that show what they are. */
function shown(value: number, pattern: string) {
  if (isDateFormat(pattern)) return format(datePattern(value), value);
  return isPercentFormat(pattern) ? `${Number((value * 100).toPrecision(12))}%` : value;
}

/** "AB12" is row 11 and column 27. */
function placeOf(name: string) {
  const [, letters = '', row] = /^([A-Z]+)(\d+)$/.exec(name) ?? [];
  const column = [...letters].reduce((sum, letter) => 26 * sum + letter.charCodeAt(0) - 64, 0) - 1;
  return { row: Number(row) - 1, column };
}

export async function readXlsx(bytes: Uint8Array, title: string) {
  const { buffer } = zipSync(unpack(bytes), { level: 0 });
  const book = await convertBinary(buffer as ArrayBuffer, 'book.xlsx', { cellFormulas: true });
  const sheets = book.sheets.map(({ name, cells = {} }) => {
    const cellData: Cells = {};
    for (const [place, cell] of Object.entries(cells)) {
      const { row, column } = placeOf(place);
      const { v: value, f: formula, s: style } = cell ?? {};
      const pattern = String(book.styles?.[style ?? -1]?.numberFormat ?? '');
      if (formula) put(cellData, row, column, { f: `=${formula}` });
      else if (value !== undefined && value !== null)
        put(cellData, row, column, { v: typeof value === 'number' ? shown(value, pattern) : value });
    }
    return { name, cellData };
  });
  return workbookOf(title, sheets);
}

/** Where columns are parted by semicolons, decimals have a comma. "007" is no number. */
function readField(field: string, isContinental: boolean) {
  const text = field.trim();
  const isNumber = (isContinental ? /^-?\d+([.,]\d+)?$/ : /^-?\d+(\.\d+)?$/).test(text) && !/^-?0\d/.test(text);
  return isNumber ? Number(text.replace(',', '.')) : field;
}

const readTable = (delimiter?: string) => (bytes: Uint8Array, title: string) => {
  const { data, meta } = Papa.parse<string[]>(readText(bytes), { delimiter, skipEmptyLines: 'greedy' });
  const cellData: Cells = {};
  for (const [row, line] of data.entries())
    for (const [column, field] of line.entries())
      if (field) put(cellData, row, column, { v: readField(field, meta.delimiter === ';') });
  return workbookOf(title, [{ name: 'Sheet1', cellData }]);
};

export const readCsv = readTable();
export const readTsv = readTable('\t');
