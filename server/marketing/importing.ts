import type { output } from 'zod';

import {
  addContactSchema,
  type ImportedContacts,
  type importContactsSchema,
  type SessionUser,
  updateCampaignContactSchema,
} from '@/shared';
import { countLabel } from '@/shared/basics/countLabel';
import { readCsv } from '@/shared/basics/csv';
import { cut } from '@/shared/basics/cut';
import { isDayFirstIn, withPlainDay } from '@/shared/basics/typedDay';

import { organizationOf } from '../admin/organization';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { findAudience } from './people';
import { addSubscriber } from './subscribers';

const MOST_ROWS = 10_000;
const [EMAIL, FIRST_NAME, TAGS] = ['email', 'first name', 'tags'];
const COLUMNS = [EMAIL, FIRST_NAME, TAGS];

const newcomer = addContactSchema
  .pick({ email: true })
  .extend(updateCampaignContactSchema.pick({ tags: true, fields: true }).shape);

const hasAddress = (cells: string[] = []) => cells.some((cell) => cell.includes('@'));
const namesColumns = (cells: string[] = []) => !hasAddress(cells) && cells.some((cell) => /mail/i.test(cell));

/** What a column is called, however its table writes it. */
const columnName = (cell: string) => {
  const name = cut(cell.toLowerCase(), 100);
  return /^first[ _-]?name$/.test(name) ? FIRST_NAME : name === 'tag' ? TAGS : name;
};

/** The names of a table's columns, and its rows. Without names, they are those that the screen asks for. */
function readTable(csv: string) {
  const rows = readCsv(csv).map(({ cells }) => cells);
  // A pasted table brings its own column names, below the row of names that stood there.
  if (namesColumns(rows[0]) && namesColumns(rows[1])) rows.shift();
  const [first = [], second = []] = rows;
  if (first[0]?.includes('@')) return { names: COLUMNS, rows };
  const names = first.map(columnName);
  if (!names.includes(EMAIL) && !hasAddress(first)) {
    const at = first.findIndex((cell, index) => /mail/i.test(cell) && second[index]?.includes('@'));
    if (at >= 0) names[at] = EMAIL;
  }
  if (!names.includes(EMAIL))
    refuse(400, `A list that does not begin with the addresses has to name its columns: ${COLUMNS.join(', ')}.`);
  if (names.length > MOST_FIELDS) refuse(400, `Paste at most ${MOST_FIELDS} columns.`);
  return { names: names.map((name, at) => (names.indexOf(name) === at ? name : '')), rows: rows.slice(1) };
}

const MOST_FIELDS = 50;
const fits = (text: string) => text.length <= 500;
const [MOST_TAGS, LONGEST_TAG] = [30, 40];

/** The tags of a cell that a profile can hold, and the others. */
function readTags(cell: string) {
  const tags = cell.split('|').flatMap((tag) => tag.trim() || []);
  const read = tags.filter((tag) => tag.length <= LONGEST_TAG).slice(0, MOST_TAGS);
  return { read, unread: tags.filter((tag) => !read.includes(tag)) };
}

/** Reads a person out of a row. Further columns become fields of the profile, such as the dates that flows wait for. */
function readPerson(names: string[], cells: string[], isDayFirst: boolean) {
  const row = Object.fromEntries(names.map((name, at) => [name, cells[at] ?? '']));
  const { [EMAIL]: email, [FIRST_NAME]: firstName, [TAGS]: tags = '', ...others } = row;
  const fields = Object.entries(others).map(([name, text]) => [name, withPlainDay(text, isDayFirst)]);
  return newcomer.safeParse({
    email,
    tags: readTags(tags).read,
    fields: Object.fromEntries(
      [['firstName', firstName], ...fields].filter(([name, text]) => name && text && fits(text)),
    ),
  }).data;
}

/** Names the columns that no profile can hold, so that nothing is lost without a word. */
function noteUnread(names: string[], rows: string[][]) {
  const unreadOf = (cell: string, name?: string) =>
    name === TAGS ? readTags(cell).unread : cell && !(name && fits(cell)) ? [cell] : [];
  const unread = new Set(rows.flatMap((cells) => cells.flatMap((cell, at) => unreadOf(cell, names[at]))));
  const some = [...unread].slice(0, 8).map((cell) => `“${cut(cell, 40)}”`);
  return some.length > 0 ? [`Not read, since it is too long or stands under no column: ${some.join(', ')}.`] : [];
}

/** How many people are taken in before others have their turn. */
const AT_ONCE = 20;

/** Takes a pasted table onto an audience. */
export function* importSubscribers(
  org: Org,
  user: SessionUser,
  input: output<typeof importContactsSchema>,
): Generator<void, ImportedContacts> {
  const { csv, ...agreed } = input;
  findAudience(org, agreed.audienceId);
  const { names, rows } = readTable(csv);
  if (rows.length > MOST_ROWS) refuse(400, `Paste at most ${MOST_ROWS} people at a time.`);
  const isDayFirst = isDayFirstIn(rows.flat()) ?? organizationOf(org).country !== 'US';
  const count = { added: 0, changed: 0, skipped: 0 };
  for (const [index, cells] of rows.entries()) {
    if (index % AT_ONCE === 0) yield;
    const person = readPerson(names, cells, isDayFirst);
    const { added, reason } = person ? addSubscriber(org, { ...agreed, ...person }, user) : { added: false };
    count[added ? 'added' : reason === 'changed' ? reason : 'skipped']++;
  }
  const { added, changed, skipped } = count;
  const known = changed > 0 ? [`${countLabel(changed, 'person', 'people')} on the list got new details.`] : [];
  return { imported: added, skipped, notes: [...known, ...noteUnread(names, rows)] };
}
