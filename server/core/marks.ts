import type { SessionUser } from '@/shared';

import type { Org } from './store';

type Mark = { id: string; userId: string; recordId: string; starred: boolean; usedAt: string | null };

/** What each person has to do with one kind of records: their stars, and what they have used lately. */
export function marksOf(org: Org, kind: string) {
  const marks = org.records<Mark>(`${kind}-mark`);
  const idOf = (userId: string, recordId: string) => `${userId} ${recordId}`;
  const ids = (found: Mark[]) => found.map(({ recordId }) => recordId);
  return {
    set: ({ id: userId }: SessionUser, recordId: string, change: Partial<Pick<Mark, 'starred' | 'usedAt'>>) => {
      const id = idOf(userId, recordId);
      const before = marks.find(id) ?? { id, userId, recordId, starred: false, usedAt: null };
      marks.put({ ...before, ...change });
    },
    starredBy: ({ id: userId }: SessionUser) => ids(marks.where({ userId, starred: true })),
    usedAt: (userId: string, recordId: string) => marks.find(idOf(userId, recordId))?.usedAt,
    /** The ids that a person has used, the latest first. */
    usedBy: ({ id: userId }: SessionUser, limit: number) =>
      ids(marks.where({ userId }, { by: 'usedAt', from: '', descending: true, limit })),
    forget: (recordId: string) => marks.removeWhere({ recordId }),
  };
}
