import { convertBinary } from '@borgar/xlsx-convert';
import { zipSync } from 'fflate';
import { format, getFormatDateInfo, isPercentFormat } from 'numfmt';
import Papa from 'papaparse';

import type { SheetCell } from '@/shared';
import { cellName, partOf } from '@/shared/workbook';

import { refuse } from '../../core/refusals';
import { habitsOf, readField } from './fields';
import { withoutNames } from './formulas';
import { isSheet, withoutGaps } from './gaps';
import { withOwnCells } from './ownCells';
import { readText } from './texts';
import { unpack } from './unpack';
import { commentsIn, linkFormula, nameDrawings } from './unseen';
import { MOST_COLUMNS, MOST_ROWS, type NamedCells, placeOf, workbookOf } from './workbook';

const MOST_CELLS = 500_000;
const tooLarge = (reason = '') => refuse(413, `This spreadsheet is too large to edit here.${reason}`);

/** Refuses cells that lie further out than a sheet can be here. One of them is often there by mistake. */
export function checkPlace(sheet: string, row: number, column: number) {
  if (row < MOST_ROWS && column < MOST_COLUMNS) return;
  const last = cellName(MOST_ROWS - 1, MOST_COLUMNS - 1);
  tooLarge(` “${sheet}” goes on to cell ${cellName(row, column)}, and sheets end at ${last}.`);
}

function put({ name, cellData }: NamedCells, row: number, column: number, cell: SheetCell) {
  checkPlace(name, row, column);
  cellData[row] ??= {};
  cellData[row][column] = cell;
}

/** The longest format that is read. People make none of more characters, and it would take long. */
const LONGEST_FORMAT = 255;

/** How numbers of a format are written here, where they have a look of their own. Colours are left out. */
function patternOf(written: string) {
  const numberFormat = written.replace(/\[\$-[^\]]*\]/g, ''); // The tag names only a language.
  if (/general/i.test(numberFormat)) return undefined;
  if (isPercentFormat(numberFormat)) return '0%';
  const { type, year, day, seconds } = getFormatDateInfo(numberFormat);
  const time = seconds ? 'hh:mm:ss' : 'hh:mm';
  if (/^\[[hms]+\]/i.test(numberFormat)) return time.replace('hh', '[h]');
  // "mm:ss" are minutes, though months are written alike.
  if (type === 'time' || (seconds && !year && !day)) return time;
  if (type !== 'none') return type === 'date' ? 'yyyy-mm-dd' : `yyyy-mm-dd ${time}`;
  if (!/[0#]/.test(numberFormat) || numberFormat.length > LONGEST_FORMAT) return undefined;
  return numberFormat
    .replace(/\[\$([^\]-]*)[^\]]*\]/g, (_, money) => money && `"${money}"`)
    .replace(/\[[a-z]+\d*\]/gi, '');
}

/** A text that would count as a date, a share or an amount if somebody typed it, and that is to stay a text. */
const LOOKS_LIKE_MORE = /^([-−+(]?\s?[$€£¥₹]?\s?[-−]?[\d.]|true$|false$)/i;

/** The days between 1900 and 1904: a workbook that began on a Mac counts from there. */
const FOUR_YEARS = 1462;

/** The format of a post code or an article's number, such as "00123". */
const CODE = /^0{2,}$/;

/** A number as a text, where it is a date, a share or a code, as if somebody had typed it. */
function shown(value: number, pattern: string | undefined, isFrom1904: boolean) {
  if (pattern && CODE.test(pattern) && Number.isInteger(value)) return format(pattern, value);
  if (!pattern || /[0#](?!%)/.test(pattern)) return value;
  if (pattern === '0%') return `${Number((value * 100).toPrecision(12))}%`;
  // Other programs keep the seconds that they do not show, and sums count them.
  const time = pattern.endsWith(':ss') || Math.round(value * 86_400) % 60 ? 'hh:mm:ss' : 'hh:mm';
  if (pattern.startsWith('[h]')) return format(time.replace('hh', '[h]'), value);
  if (value < 1) return format(time, value);
  return format(value % 1 ? `yyyy-mm-dd ${time}` : 'yyyy-mm-dd', isFrom1904 ? value + FOUR_YEARS : value);
}

/** Refuses a workbook that is too large before it is read, which takes long. */
function checkCells(files: Record<string, Uint8Array>) {
  let count = 0;
  for (const [name, { buffer, byteOffset, length }] of Object.entries(files)) {
    if (!isSheet(name)) continue;
    const sheet = Buffer.from(buffer, byteOffset, length);
    for (let at = sheet.indexOf('</c>'); at >= 0; at = sheet.indexOf('</c>', at + 4))
      if (++count > MOST_CELLS) tooLarge();
  }
}

export async function readXlsx(bytes: Uint8Array, title: string) {
  const files = unpack(bytes);
  checkCells(files);
  const { buffer } = zipSync(withoutGaps(files), { level: 0 });
  const book = await convertBinary(buffer as ArrayBuffer, 'book.xlsx', { cellFormulas: true });
  if (book.sheets.length === 0) refuse(400, 'There are no sheets in this file.');
  const inCells = withoutNames(book);
  const isFrom1904 = book.calculationProperties?.epoch === 1904;
  const sheets = book.sheets.map((sheet) => {
    const { name, cells = {} } = sheet;
    const made: NamedCells = { name, cellData: {} };
    for (const [place, cell] of Object.entries(cells)) {
      const { row, column } = placeOf(place);
      const { v: value, f: formula, l: address, s: style } = cell ?? {};
      const pattern = patternOf(String(book.styles?.[style ?? 0]?.numberFormat ?? ''));
      const v = typeof value === 'number' ? shown(value, pattern, isFrom1904) : (value ?? undefined);
      // A list that fills several cells comes from the formula in the first one. The other cells ask that one for their
      // part.
      const [first = '', isPart = false] = [cell?.F?.split(':')[0], cell?.F && !formula];
      if (formula || isPart) {
        const plain = inCells(String(formula), { sheet: name, row, column });
        const f = isPart ? partOf(first) : `=${cell?.F ? plain : withOwnCells(plain)}`;
        put(made, row, column, { f, ...(v !== undefined && { v }), ...(pattern && { pattern }) });
      } else if (v !== undefined) {
        const f = linkFormula(v, address);
        const look =
          typeof v === 'number' ? pattern : typeof value === 'string' && LOOKS_LIKE_MORE.test(value.trim()) && '@';
        put(made, row, column, { ...(f && { f }), v, ...(look && { pattern: look }) });
      }
    }
    nameDrawings(sheet, made.cellData);
    return made;
  });
  return workbookOf(title, [...sheets, ...commentsIn(book)]);
}

/** A first line that names the delimiter, as some programs write it. */
const SAYS_SIGN = /^sep=(.)\r?\n/i;

export const readTable = (sign?: string) => (bytes: Uint8Array, title: string) => {
  const said = readText(bytes);
  const text = said.replace(SAYS_SIGN, '');
  // Empty lines stay, since formulas count them, but nobody can tell a delimiter from them.
  const guess = () => Papa.parse(text, { preview: 100, skipEmptyLines: 'greedy' }).meta.delimiter;
  const delimiter = SAYS_SIGN.exec(said)?.[1] ?? sign ?? guess();
  const { data } = Papa.parse<string[]>(text, { delimiter });
  const habits = habitsOf(data.flat(), delimiter);
  const sheet: NamedCells = { name: 'Sheet1', cellData: {} };
  for (const [row, line] of data.entries())
    for (const [column, field] of line.entries()) if (field) put(sheet, row, column, readField(field, habits));
  return workbookOf(title, [sheet]);
};
