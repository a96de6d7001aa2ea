import type { output } from 'zod';

import { addContactSchema, type ImportedContacts, type importContactsSchema, type SessionUser } from '@/shared';
import { readCsv, unreadColumns } from '@/shared/csv';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { findAudience } from './people';
import { addSubscriber } from './subscribers';

const MOST_ROWS = 10_000;
const COLUMNS = ['email', 'first name', 'tags'];

const newcomer = addContactSchema.pick({ email: true, firstName: true });

const hasAddress = (cells: string[]) => cells.some((cell) => cell.includes('@'));
const namesColumns = (cells: string[] = []) => !hasAddress(cells) && cells.some((cell) => /e-?mail/i.test(cell));

/** The rows of a pasted list, each with its cells in the order of the columns. */
function readList(csv: string): string[][] {
  const rows = readCsv(csv).map(({ cells }) => cells);
  // Who pastes a whole table below the row that stands there brings another one.
  if (namesColumns(rows[0]) && namesColumns(rows[1])) rows.shift();
  const [first = []] = rows;
  const isNamed = !hasAddress(first);
  const names = first.map((cell, at) => (isNamed ? cell.toLowerCase() : (COLUMNS[at] ?? '')));
  const unread = first.filter((cell, at) => cell && !COLUMNS.includes(names[at] ?? ''));
  if (unread.length > 0) refuse(400, unreadColumns(unread, COLUMNS.join(', ')));
  if (!names.includes('email') || (!isNamed && !first[0]?.includes('@')))
    refuse(400, `A list that does not begin with the addresses has to name its columns: ${COLUMNS.join(', ')}.`);
  const places = COLUMNS.map((name) => names.indexOf(name));
  return rows.slice(isNamed ? 1 : 0).map((cells) => places.map((place) => cells[place] ?? ''));
}

/** So many are taken in before others have their turn. */
const AT_ONCE = 20;

/** Takes a pasted list onto an audience: email, first name and tags, with or without a line that names the columns. */
export function* importSubscribers(
  org: Org,
  user: SessionUser,
  input: output<typeof importContactsSchema>,
): Generator<void, ImportedContacts> {
  const { csv, ...agreed } = input;
  findAudience(org, agreed.audienceId);
  const rows = readList(csv);
  if (rows.length > MOST_ROWS) refuse(400, `Paste at most ${MOST_ROWS} people at a time.`);
  const result: ImportedContacts = { imported: 0, skipped: 0 };
  for (const [index, [email, firstName, tags = '']] of rows.entries()) {
    if (index % AT_ONCE === 0) yield;
    const { data } = newcomer.safeParse({ email, firstName });
    const tagged = tags.split('|').flatMap((tag) => tag.trim().slice(0, 40) || []);
    const { added } = data
      ? addSubscriber(org, { ...agreed, ...data, tags: tagged.slice(0, 30) }, user)
      : { added: false };
    result[added ? 'imported' : 'skipped']++;
  }
  return result;
}
