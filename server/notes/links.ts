import { hasModule, type NoteLink, type SessionUser } from '@/shared';

import { listCalendarEvents } from '../calendar/events';
import type { Org } from '../core/store';

const MOST = 5;

type Named = { id: string; title?: string; name?: string };

/** What a note can lead to, by the words in its name: only what the person may open. */
export function findLinks(org: Org, user: SessionUser, q: string): NoteLink[] {
  if (!q.trim()) return [];
  const find = (kind: NoteLink['kind'], record: string): NoteLink[] =>
    org
      .records<Named>(record)
      .where({}, { words: q, limit: MOST })
      .map(({ id, title, name }) => ({ kind, id, label: title || name || 'Unnamed' }));
  return [
    ...find('contact', 'contact'),
    ...(hasModule(user, 'crm') ? find('deal', 'deal') : []),
    ...(hasModule(user, 'projects') ? find('work', 'work-item') : []),
    ...listCalendarEvents(org, user, { q })
      .slice(0, MOST)
      .map(({ id, title }): NoteLink => ({ kind: 'event', id, label: title })),
  ];
}
