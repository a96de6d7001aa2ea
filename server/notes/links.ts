/*
 * Searches four kinds of records for the words of a query and turns what it finds into links of
 * one shape, grouped by kind.
 */
import { hasModule, type NoteLink, type SessionUser } from '@/shared';

import { findOwnEvents } from '../calendar/events';
import { namedContacts } from '../contacts/contacts';
import type { Org } from '../core/store';

/**
 * The limit holds for each kind, not for the whole list.
 */
const MOST = 5;

type Named = { id: string; title?: string; name?: string };

const asLink = (kind: NoteLink['kind']) => (record: Named) => ({
  kind,
  id: record.id,
  label: record.title || record.name || 'Unnamed',
});

/** What a note can lead to, by the words in its name: only what the person may open. */
export function findLinks(org: Org, user: SessionUser, q: string): NoteLink[] {
  // Blank input ends here, before any search.
  if (!q.trim()) return [];
  const words = org.search(['contact', 'deal', 'work-item', 'event'], q);
  const listing = { words, limit: MOST };
  const find = (record: string) => org.records<Named>(record).where({}, listing);
  // Without the module, deals or work items are not even read.
  return [
    ...namedContacts(org, listing).map(asLink('contact')),
    ...(hasModule(user, 'crm') ? find('deal').map(asLink('deal')) : []),
    ...(hasModule(user, 'projects') ? find('work-item').map(asLink('work')) : []),
    ...findOwnEvents(org, user, listing).map(asLink('event')),
  ];
}
