import type { output } from 'zod';

import { addContactSchema, type ImportedContacts, type importContactsSchema, type SessionUser } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { readCsv } from './csv';
import { findAudience } from './people';
import { addSubscriber } from './subscribers';

const MOST_ROWS = 10_000;

const newcomer = addContactSchema.pick({ email: true, firstName: true });

/** Takes a pasted list onto an audience: email, first name and tags, with or without a line that names the columns. */
export function importSubscribers(org: Org, user: SessionUser, input: output<typeof importContactsSchema>) {
  const { csv, ...agreed } = input;
  findAudience(org, agreed.audienceId);
  const rows = readCsv(csv);
  if (!rows[0]?.[0]?.includes('@')) rows.shift();
  if (rows.length > MOST_ROWS) refuse(400, `Paste at most ${MOST_ROWS} people at a time.`);
  const result: ImportedContacts = { imported: 0, skipped: 0 };
  for (const [email, firstName, tags = ''] of rows) {
    const { data } = newcomer.safeParse({ email, firstName });
    const tagged = tags.split('|').flatMap((tag) => tag.trim().slice(0, 40) || []);
    const { added } = data
      ? addSubscriber(org, { ...agreed, ...data, tags: tagged.slice(0, 30) }, user)
      : { added: false };
    result[added ? 'imported' : 'skipped']++;
  }
  return result;
}
