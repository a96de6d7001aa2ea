import type { Fields } from './basics/looseFields';
import { withOwnDecimals } from './basics/typedNumber';
import { emptyWorkbook, type SheetCell, type Workbook, type WorkbookSheet } from './sheets';

type Cells = WorkbookSheet['cellData'];

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** The letters of a column: A is 0, Z is 25 and AA is 26. */
export function colLabel(index: number): string {
  if (index < 0) return '';
  return colLabel(Math.floor(index / 26) - 1) + String.fromCharCode(65 + (index % 26));
}

/** The name of a cell, such as "C5". */
export const cellName = (row: number, column: number) => colLabel(column) + (row + 1);

/** The formula of a cell that shows its part of a list, which the formula of another cell gives: "=@(A1#)". */
export const partOf = (first: string) => `=@(${first}#)`;
export const isPart = (formula: string) => /^=@\([A-Z]+\d+#\)$/.test(formula);

// A stored workbook may have been written by any program. Parts that this one does not know stay as they are.

function cleanCell({ f, v, pattern, ...unknown }: Fields): SheetCell {
  const formula = typeof f === 'string' && f.trim() ? { f: f.startsWith('=') ? f : `=${f}` } : {};
  const isValue = v !== undefined && (v === null || typeof v !== 'object');
  const hasLook = typeof pattern === 'string' && (formula.f || typeof v === 'number' || pattern === '@');
  return { ...unknown, ...formula, ...(isValue && { v: v as SheetCell['v'] }), ...(hasLook && { pattern }) };
}

/** Cleans the entries of a record, and keeps those that hold something then. */
function cleanAll<Item extends object>(record: unknown, clean: (entry: Fields) => Item): Record<string, Item> {
  const entries = Object.entries(isRecord(record) ? record : {});
  const kept = entries.flatMap(([key, entry]) => (isRecord(entry) ? [[key, clean(entry)] as const] : []));
  return Object.fromEntries(kept.filter(([, item]) => Object.keys(item).length > 0));
}

const count = (value: unknown, usual: number, most: number) =>
  typeof value === 'number' && value > 0 ? Math.min(value, most) : usual;

/** A value as a text, or the usual one. An object can say anything of itself, or refuse to. */
const textOr = (value: unknown, usual: string) => String((!isRecord(value) && value) || usual);

const cleanSheet = (sheet: Fields, key: string): WorkbookSheet => ({
  ...sheet,
  id: textOr(sheet.id, key),
  name: textOr(sheet.name, key).slice(0, 31),
  rowCount: count(sheet.rowCount, 40, 10_000),
  columnCount: count(sheet.columnCount, 16, 256),
  cellData: cleanAll(sheet.cellData, (row) => cleanAll(row, cleanCell)),
});

/** Whatever is stored as a workbook, made safe to edit: it has a sheet at least. */
export function ensureWorkbook(stored: unknown, name = 'Sheet1'): Workbook {
  const {
    id,
    name: title,
    appVersion,
    locale,
    sheetOrder,
    sheets,
    styles,
    ...unknown
  } = isRecord(stored) ? stored : {};
  if (!Array.isArray(sheetOrder) || !isRecord(sheets)) return emptyWorkbook(name);
  const order = sheetOrder
    .map((key) => textOr(key, ''))
    .filter((key) => Object.hasOwn(sheets, key) && isRecord(sheets[key]));
  if (order.length === 0) return emptyWorkbook(name);
  return {
    id: textOr(id, 'workbook'),
    name: textOr(title, name),
    appVersion: textOr(appVersion, '1.0.0'),
    locale: textOr(locale, 'enUS'),
    sheetOrder: order,
    sheets: Object.fromEntries(order.map((key) => [key, cleanSheet(sheets[key] as Fields, key)])),
    styles: isRecord(styles) ? styles : {},
    ...unknown,
  };
}

const highest = (record: object) =>
  Object.keys(record).reduce((most, key) => (Number.isFinite(Number(key)) ? Math.max(most, Number(key)) : most), 0);

/** How far a sheet is filled. An empty one has a row and a column. */
export function usedExtent({ cellData }: Pick<WorkbookSheet, 'cellData'>) {
  const rows = Object.entries(cellData).filter(([key]) => Number.isFinite(Number(key)));
  return {
    rows: highest(cellData) + 1,
    cols: rows.reduce((most, [, row]) => Math.max(most, highest(row)), 0) + 1,
  };
}

/** The value of a cell as people type it on this device. */
export const typedText = ({ v, pattern }: SheetCell) =>
  pattern === '@' ? String(v ?? '') : withOwnDecimals(String(v ?? ''));

const NUMBER = /^-?\d+(\.\d+)?$/;
/** The code of a place or an article, which files bring along as a text. */
const CODE = /^0\d+$/;

/**
 * A cell with what was typed into it. It keeps its number format: over "£5.00", 7 is "£7.00", 25 over "20%" is "25%",
 * and "01069" over "01067" keeps its zero. Only a day stays none when a number takes its place.
 */
function typedCell(input: string, { v, pattern = '' }: SheetCell = {}): SheetCell {
  if (input.startsWith('=')) return { f: input, ...(pattern && pattern !== '@' && { pattern }) };
  const isCode = [input, v].every((text) => CODE.test(String(text)));
  // A longer number, such as that of a card, would lose its last digits.
  const isNumber = !isCode && NUMBER.test(input.trim()) && Math.abs(Number(input)) <= Number.MAX_SAFE_INTEGER;
  if (!isNumber) return { v: input };
  if (/^-?[\d.]+%$/.test(String(v)) && Math.abs(Number(input)) >= 1) return { v: `${Number(input)}%` };
  return { v: Number(input), ...(/[0#](?!%)/.test(pattern) && { pattern }) };
}

/** Writes typed text into a cell, and an empty one clears it. Its formatting stays. */
export function setCellInSheet(sheet: WorkbookSheet, row: number, column: number, input: string): WorkbookSheet {
  const cells: Cells = { ...sheet.cellData };
  const { [column]: before, ...others } = cells[row] ?? {};
  const { f, v, pattern, ...look } = before ?? {};
  const cell = input === '' ? look : { ...look, ...typedCell(input, before) };
  const line = Object.keys(cell).length > 0 ? { ...others, [column]: cell } : others;
  if (Object.keys(line).length > 0) cells[row] = line;
  else delete cells[row];
  return {
    ...sheet,
    cellData: cells,
    rowCount: Math.max(sheet.rowCount, row + 20),
    columnCount: Math.max(sheet.columnCount, column + 5),
  };
}
