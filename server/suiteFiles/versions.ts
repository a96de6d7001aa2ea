import type { FileVersion, SessionUser } from '@/shared';

import { instant, now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { versionsOf } from '../core/versions';
import { reach } from './access';
import { change, type StoredFile } from './files';
import type { Kind } from './kinds';
import { nameOf, opened } from './view';

type State = Pick<StoredFile, 'title' | 'bodyId' | 'figures'> & {
  /** Somebody else's editor has written over it. */
  isOverwritten?: boolean;
};

/** Within this time, somebody's latest text holds what their earlier ones did. */
const ONE_SITTING = 600_000;

export const versions = (org: Org, { area }: Kind) => versionsOf<State>(org, area);

/** Keeps what a file holds now, under the name of whoever wants it or, unasked, of whoever wrote it. */
export function keepVersion(org: Org, kind: Kind, file: StoredFile, savedBy = file.writtenBy) {
  const { id, title, bodyId, figures } = file;
  versions(org, kind).keep(id, { title, figures, bodyId: org.files.copy(bodyId) }, savedBy);
}

/** Keeps what somebody has written before another person's editor writes over it, however often the two take turns. */
export function keepOverwritten(org: Org, kind: Kind, { id, title, bodyId, figures, writtenBy }: StoredFile) {
  const start = instant(now().toISOString(), -ONE_SITTING);
  for (const { id: versionId, savedBy, savedAt, state } of versions(org, kind).of(id)) {
    if (!state.isOverwritten || savedBy !== writtenBy || savedAt < start) continue;
    org.files.remove(state.bodyId);
    versions(org, kind).remove(versionId);
  }
  const state = { title, figures, bodyId: org.files.copy(bodyId), isOverwritten: true };
  versions(org, kind).keep(id, state, writtenBy);
}

export const saveVersion = (org: Org, user: SessionUser, kind: Kind, id: string) =>
  keepVersion(org, kind, reach(org, user, kind, id, 'edit'), user.id);

export function listVersions(org: Org, user: SessionUser, kind: Kind, id: string): FileVersion[] {
  const name = nameOf(org);
  return versions(org, kind)
    .of(reach(org, user, kind, id).id)
    .map(({ id: versionId, savedAt, savedBy, state }) => ({
      id: versionId,
      createdAt: savedAt,
      createdByName: name(savedBy),
      wordCount: state.figures.wordCount,
    }));
}

/** Brings back an earlier state. The present one becomes a version, so that this can be undone. */
export function restoreVersion(org: Org, user: SessionUser, kind: Kind, id: string, versionId: string) {
  const file = reach(org, user, kind, id, 'edit');
  const { title, bodyId } =
    versions(org, kind).find(id, versionId)?.state ?? refuse(404, 'This version no longer exists.');
  keepVersion(org, kind, file);
  return opened(org, user, kind, change(org, user, kind, file, { title, bodyId: org.files.copy(bodyId) }));
}
