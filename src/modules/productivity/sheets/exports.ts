import { stringifyTokens, tokenize, tokenTypes } from '@borgar/fx';

import { csvText, toCsv } from '@/shared/basics/csv';
import { wrapHtmlDocument } from '@/shared/basics/exports';
import { escapeHtml } from '@/shared/basics/html';
import type { Workbook, WorkbookSheet } from '@/shared/sheets';
import { isPart, usedExtent } from '@/shared/workbook';

import { calculate, calculateAll, KEPT } from '../formulas/calculate';

/** How many cells are exported. Two at the far corners of a sheet make a table that no device can hold. */
const MOST_CELLS = 2_000_000;

/** The filled part of a sheet, row by row. */
function tableOf(sheet: WorkbookSheet, fieldAt: (row: number, column: number) => string): string[][] {
  const { rows, cols } = usedExtent(sheet);
  if (rows * cols > MOST_CELLS) throw new Error(`“${sheet.name}” is too large to export.`);
  return Array.from({ length: rows }, (_, row) => Array.from({ length: cols }, (_, column) => fieldAt(row, column)));
}

/** A formula as other programs know it: "@", which chooses the cells of the formula's own row, goes without saying there. */
const writtenFormula = (formula: string) =>
  stringifyTokens(tokenize(formula).filter(({ type, value }) => type !== tokenTypes.OPERATOR || value !== '@'));

/**
 * A sheet as CSV. Formulas are written as such, so that other programs go on calculating. A cell that shows its part of a
 * list has none that they know, so its value stands there.
 */
export function workbookSheetToCsv(workbook: Workbook, sheetId: string): string {
  const sheet = workbook.sheets[sheetId];
  const { valueAt } = calculate(workbook, Infinity, true);
  const fieldAt = (row: number, column: number) => {
    const { f, v } = sheet?.cellData[row]?.[column] ?? {};
    if (f && !isPart(f)) return writtenFormula(f);
    const value = f ? valueAt(sheetId, row, column) : v;
    return typeof value === 'string' ? csvText(value) : String(value ?? '');
  };
  return sheet ? toCsv(tableOf(sheet, fieldAt)) : '';
}

const sheetsOf = ({ sheetOrder, sheets }: Workbook) =>
  sheetOrder.flatMap((id) => (sheets[id] ? [{ id, sheet: sheets[id] }] : []));

export const workbookToCsv = (workbook: Workbook) =>
  sheetsOf(workbook)
    .flatMap(({ id, sheet }) => [`### Sheet: ${sheet.name}`, workbookSheetToCsv(workbook, id).trimEnd(), ''])
    .join('\n');

/** The size of the letters. Many columns are printed in small ones, so that they fit on the paper. */
const letterSize = (columns: number) => Math.max(0.4, Math.min(1, 12 / columns)).toFixed(2);

/** A page with a table for each sheet. The first row is its head, and formulas show what comes of them. */
export async function workbookToHtml(title: string, workbook: Workbook): Promise<string> {
  const { textAt, noteAt } = await calculateAll(workbook);
  let hasKept = false;
  const tables = sheetsOf(workbook).flatMap(({ id, sheet }) => {
    const rows = tableOf(sheet, (row, column) => {
      hasKept ||= noteAt(id, row, column) === 'kept';
      return escapeHtml(textAt(id, row, column));
    });
    return [
      `<h2>${escapeHtml(sheet.name)}</h2><table style="font-size:${letterSize(rows[0]?.length ?? 1)}em">`,
      ...rows.flatMap((cells, row) => {
        const tag = row === 0 ? 'th' : 'td';
        return ['<tr>', ...cells.map((text) => `<${tag}>${text}</${tag}>`), '</tr>'];
      }),
      '</table>',
    ];
  });
  if (hasKept) tables.push(`<p>${KEPT}</p>`);
  return wrapHtmlDocument(title, tables.join('\n') || '<p><em>Empty workbook</em></p>');
}
