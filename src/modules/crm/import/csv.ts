import { readCsv } from '@/shared/basics/csv';
import { cut } from '@/shared/basics/cut';
import { isDate } from '@/shared/basics/days';
import type { DealImportRow } from '@/shared/requests';

import { looksLikeEmail } from '../format';

const LONGEST = 1_000_000;

/** The text of a file, unless it would stop the phone or bring in names with broken letters. */
export function readable(text: string): string {
  if (text.length > LONGEST) throw new Error('This file is too long. Import up to 200 rows at a time.');
  if (text.includes('\0')) throw new Error('This file is no CSV.');
  if (text.includes('\uFFFD'))
    throw new Error('Some letters of this file cannot be read. Save it as “CSV UTF-8” and choose it again.');
  return text;
}

const GROUPED = /^[+-]?[1-9]\d{0,2}(,\d{2,3})*,\d{3}(\.\d+)?$/;
/** An amount as it is written where the comma stands before the cents, and semicolons therefore between the cells. */
const EUROPEAN = /^[+-]?(\d+|[1-9]\d{0,2}(\.\d{3})+)(,\d+)?$/;
/** Amounts that are twelve and a half for some people, and twelve thousand five hundred for others. */
const DOUBTFUL = { ',': /^[+-]?[1-9]\d{0,2}\.\d{3}$/, ';': /^[+-]?[1-9]\d{0,2}[.,]\d{3}$/ };
const MOST = 100_000_000;

/** A number as programs write it: 12500.5 or 1.25E+4. Another text says nothing. */
const writtenNumber = (text: string) =>
  /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i.test(text) ? Number(text) : Number.NaN;

function plainAmount(text: string, isEuropean: boolean) {
  if (DOUBTFUL[isEuropean ? ';' : ','].test(text)) return '?';
  if (isEuropean && EUROPEAN.test(text)) return text.replaceAll('.', '').replace(',', '.');
  return GROUPED.test(text) ? text.replaceAll(',', '') : text;
}

/** A typed amount. Words such as "open" stand for none; a number that can be read in two ways, such as 12,5, for a mistake. */
function readAmount(typed: string, isEuropean: boolean): number | undefined {
  const text = typed.replace(/[$\s]/g, '');
  if (!/\p{Nd}/u.test(text)) return 0;
  const amount = writtenNumber(plainAmount(text, isEuropean));
  return Number.isNaN(amount) ? undefined : Math.min(MOST, Math.max(0, amount));
}

const TEXTS = ['title', 'name', 'company', 'stage'] as const;

/** The cells of a row that were read otherwise than they stand there. */
function changesTo(row: Record<'amount' | 'email' | (typeof TEXTS)[number], string>, deal: DealImportRow) {
  const { amount, email } = deal;
  const typed = Number(row.amount.replace(/[^\d.-]/g, ''));
  const isOther = /\S/.test(row.amount) && (!/\d/.test(row.amount) || typed < 0 || typed > MOST);
  return [
    ...(isOther ? [`amount “${row.amount}” as ${amount}`] : []),
    ...(row.email && !email ? [`email “${row.email}” as none`] : []),
    ...TEXTS.filter((text) => row[text].length > (deal[text] ?? '').length).map((text) => `a shorter ${text}`),
  ];
}

function readClose(typed: string): string | null | undefined {
  if (!/\d/.test(typed)) return null;
  return /^\d{4}-\d{2}-\d{2}$/.test(typed) && isDate(typed) ? typed : undefined;
}

/** A refused row: its number in the table, the header being the first, and what nobody can read in it. */
type RefusedRow = { number: number; fault: string };

const READ = new Set('title,deal,company,name,email,contact email,person,contact name,amount,stage,close'.split(','));

/** The deals of a table whose first row names its columns, and the names that say nothing here. */
export function parseImport(text: string) {
  const [header, ...lines] = readCsv(text);
  const names = header?.cells.map((name) => name.toLowerCase()) ?? [];
  const unread = lines.length > 0 ? (header?.cells.filter((name, at) => name && !READ.has(names[at] ?? '')) ?? []) : [];
  const rows: DealImportRow[] = [];
  const refused: RefusedRow[] = [];
  const changed: string[] = [];
  for (const [index, { cells, separator }] of lines.entries()) {
    const row = new Map(names.map((name, column) => [name, cells[column] ?? '']));
    const cell = (...columns: string[]) => columns.map((column) => row.get(column)).find(Boolean) ?? '';
    const title = cell('title', 'deal', 'company', 'name');
    if (!title) {
      if (cells.some(Boolean)) refused.push({ number: index + 2, fault: 'no title' });
      continue;
    }
    const amount = readAmount(cell('amount'), separator === ';');
    const close = readClose(cell('close'));
    const email = cell('email', 'contact email');
    if (amount === undefined || close === undefined) {
      const fault = amount === undefined ? `amount “${cell('amount')}”` : `close “${cell('close')}”`;
      refused.push({ number: index + 2, fault });
      continue;
    }
    const name = cell('name', 'person', 'contact name');
    const [company, stage] = [cell('company'), cell('stage')];
    const deal = {
      title: cut(title, 200),
      email: looksLikeEmail(email) ? email : null,
      name: cut(name, 200) || null,
      company: cut(company, 200) || null,
      amount,
      stage: cut(stage, 80) || null,
      close,
    };
    rows.push(deal);
    const typed = { amount: cell('amount'), email, title, name, company, stage };
    changed.push(...changesTo(typed, deal).map((what) => `row ${index + 2} (${what})`));
  }
  return { unread, rows, refused, changed };
}

const firstOf = (rows: string[]) =>
  [...rows.slice(0, 5), ...(rows.length > 5 ? [`${rows.length - 5} more`] : [])].join(', ');

/** Names the rows that were refused, or says nothing. */
export const refusalOf = (refused: RefusedRow[]) =>
  refused.length === 0
    ? ''
    : `Not imported: ${firstOf(refused.map(({ number, fault }) => `row ${number} (${fault})`))}. Put them right below and import again.`;

/** A sentence on the cells that were read otherwise than they stand in the table, or an empty text. */
export const changesOf = (changed: string[]) => (changed.length === 0 ? '' : `Read otherwise: ${firstOf(changed)}.`);
