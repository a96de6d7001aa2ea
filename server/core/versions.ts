import { randomUUID } from 'node:crypto';

import { now } from './clock';
import type { Org } from './store';

export type Version<State> = { id: string; recordId: string; state: State; savedAt: string; savedBy: string };

/** The earlier states of one kind of records, newest first. */
export function versionsOf<State>(org: Org, kind: string) {
  const kept = org.records<Version<State>>(`${kind}-version`);
  const of = (recordId: string) =>
    kept.where({ recordId } as Partial<Version<State>>, { by: 'savedAt', descending: true });
  return {
    of,
    find: (recordId: string, id: string) => {
      const version = kept.find(id);
      return version?.recordId === recordId ? version : undefined;
    },
    keep: (recordId: string, state: State, savedBy: string) =>
      kept.put({ id: randomUUID(), recordId, state, savedAt: now().toISOString(), savedBy }),
    remove: (id: string) => kept.remove(id),
    forget: (recordId: string) => {
      for (const { id } of of(recordId)) kept.remove(id);
    },
  };
}
