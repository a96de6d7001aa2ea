import { cut } from '@/shared/cut';
import { isDate } from '@/shared/days';
import type { DealImportRow } from '@/shared/requests';

import { looksLikeEmail } from '../format';
import { plainNumber } from '../money';

const LONGEST = 1_000_000;

/** The text of a file, unless it would stop the phone or bring in names with broken letters. */
export function readable(text: string): string {
  if (text.length > LONGEST) throw new Error('This file is too long. Import up to 200 rows at a time.');
  if (text.includes('\uFFFD'))
    throw new Error('Some letters of this file cannot be read. Save it as “CSV UTF-8” and choose it again.');
  return text;
}

/** A quoted cell may go on in the next line. A lone quote within a cell, as in 12" lamp, opens none. */
const ROWS = /(?:(?:^|,)[ \t]*"[^"]*(?:""[^"]*)*"|[^\r\n])+/gm;

/** The cells of a row. Commas within quotes belong to a cell, and two quotes there are one. */
export function splitCsvLine(line: string): string[] {
  const cells: string[] = [];
  let cell = '';
  let quoted = false;
  for (let at = 0; at < line.length; at++) {
    const letter = line.charAt(at);
    if (letter === '"' && (quoted || !cell.trim())) {
      if (quoted && line[at + 1] === '"') cell += line[at++];
      else quoted = !quoted;
    } else if (letter === ',' && !quoted) {
      cells.push(cell);
      cell = '';
    } else cell += letter;
  }
  return [...cells, cell];
}

const GROUPED = /^[+-]?\d{1,3}(,\d{2,3})*,\d{3}(\.\d+)?$/;
const MOST = 100_000_000;

/** Words such as "open" stand for no amount; a number that can be read in two ways, such as 12,5, for a mistake. */
function readAmount(typed: string): number | undefined {
  const text = typed.replace(/[$\s]/g, '');
  if (!/\d/.test(text)) return 0;
  const amount = plainNumber(GROUPED.test(text) ? text.replaceAll(',', '') : text);
  return Number.isNaN(amount) ? undefined : Math.min(MOST, Math.max(0, amount));
}

function readClose(typed: string): string | null | undefined {
  if (!/\d/.test(typed)) return null;
  return /^\d{4}-\d{2}-\d{2}$/.test(typed) && isDate(typed) ? typed : undefined;
}

/** A row that stays behind: its number in the table, the header being the first, and what nobody can read in it. */
type RefusedRow = { number: number; line: string; fault: string };

/** The deals of a table whose first row names its columns. */
export function parseImport(text: string) {
  const [header = '', ...lines] = (text.match(ROWS) ?? []).filter((line) => line.trim());
  const names = splitCsvLine(header).map((name) => name.trim().toLowerCase());
  const rows: DealImportRow[] = [];
  const refused: RefusedRow[] = [];
  for (const [index, line] of lines.entries()) {
    const cells = splitCsvLine(line);
    const row = new Map(names.map((name, column) => [name, cells[column]?.trim() ?? '']));
    const cell = (...columns: string[]) => columns.map((column) => row.get(column)).find(Boolean) ?? '';
    const title = cell('title', 'deal', 'company', 'name');
    if (!title) continue;
    const amount = readAmount(cell('amount'));
    const close = readClose(cell('close'));
    const email = cell('email', 'contact email');
    if (amount === undefined || close === undefined) {
      const fault = amount === undefined ? `amount “${cell('amount')}”` : `close “${cell('close')}”`;
      refused.push({ number: index + 2, line, fault });
      continue;
    }
    rows.push({
      title: cut(title, 200),
      email: looksLikeEmail(email) ? email : null,
      name: cut(cell('name', 'person', 'contact name'), 200) || null,
      company: cut(cell('company'), 200) || null,
      amount,
      stage: cut(cell('stage'), 80) || null,
      close,
    });
  }
  return { header, rows, refused };
}

/** Names the rows that were refused, or says nothing. */
export function refusalOf(refused: RefusedRow[]): string {
  if (refused.length === 0) return '';
  const named = refused.slice(0, 5).map(({ number, fault }) => `row ${number} (${fault})`);
  const more = refused.length > 5 ? [`${refused.length - 5} more`] : [];
  return `Not imported: ${[...named, ...more].join(', ')}. Put them right below and import again.`;
}
