import { expect, test } from 'vitest';

import { emptyWorkbook, type Workbook, type WorkbookSheet } from '@/shared/sheets';

import { workbookSheetToCsv, workbookToCsv, workbookToHtml } from './exports';

const sheetOf = (name: string, cellData: WorkbookSheet['cellData']) => ({
  id: name,
  name,
  rowCount: 40,
  columnCount: 16,
  cellData,
});

const book = (...sheets: WorkbookSheet[]): Workbook => ({
  ...emptyWorkbook(),
  sheetOrder: sheets.map(({ id }) => id),
  sheets: Object.fromEntries(sheets.map((sheet) => [sheet.id, sheet])),
});

const lamps = sheetOf('<Lamps>', {
  0: { 0: { v: 'Lamp, "small"' }, 1: { v: 0.1 } },
  2: { 0: { v: '=cmd()' }, 1: { f: '=B1*2' }, 2: { v: true } },
});

test('CSV has every row of a sheet, formulas as such, and texts that no program runs', () => {
  expect(workbookSheetToCsv(book(lamps), '<Lamps>')).toBe('"Lamp, ""small""",0.1,\n,,\n\'=cmd(),=B1*2,true\n');
  expect(workbookSheetToCsv(book(lamps), 'gone')).toBe('');
  expect(workbookToCsv(book(lamps, sheetOf('Empty', {})))).toMatch(
    /^### Sheet: <Lamps>\n"Lamp.*true\n\n### Sheet: Empty\n\n$/s,
  );
});

test('other programs get formulas that they know, and values where they know none', () => {
  const cells = [
    ['=SORT(A2:B2,,-1,TRUE)', '=@(A1#)', '=1/@A2:C2&"a@b"'],
    [1 / 3, 2],
  ];
  const sheet = sheetOf('Lamps', {
    0: Object.fromEntries(cells[0]?.map((f, at) => [at, { f: String(f) }]) ?? []),
    1: Object.fromEntries(cells[1]?.map((v, at) => [at, { v }]) ?? []),
  });
  expect(workbookSheetToCsv(book(sheet), 'Lamps')).toBe(
    `"=SORT(A2:B2,,-1,TRUE)",0.333333333333333,"=1/A2:C2&""a@b"""\n0.3333333333333333,2,\n`,
  );
});

test('a printed sheet shows results, and all of its rows', async () => {
  const long = sheetOf('Long', { 0: { 0: { v: 'First' } }, 999: { 0: { v: 'Last' } } });
  const page = await workbookToHtml('Plan', book(lamps, long));
  expect(page).toContain('<h2>&lt;Lamps&gt;</h2>');
  expect(page).toContain('<tr>\n<td>=cmd()</td>\n<td>0.2</td>\n<td>true</td>\n</tr>');
  expect(page).toContain('<td>Last</td>');
  expect(await workbookToHtml('Plan', book())).toContain('<p><em>Empty workbook</em></p>');
});

test('a printed sheet says which values were kept from a file', async () => {
  const page = await workbookToHtml('Plan', book(sheetOf('A', { 0: { 0: { f: '=CUBEVALUE(1)', v: 7 } } })));
  expect(page).toMatch(/<th>7\*<\/th>.*<p>\* As it came with the file/s);
});

test('a table that no device can hold is refused in a sentence', () => {
  const vast = sheetOf('Vast', { 999999: { 999: { v: 1 } } });
  expect(() => workbookToCsv(book(vast))).toThrow('“Vast” is too large to export.');
});
