import type { FileVersion, SessionUser } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { versionsOf } from '../core/versions';
import { reach } from './access';
import { change, marks, type StoredFile } from './files';
import type { Kind } from './kinds';
import { nameOf, opened } from './view';

type State = Pick<StoredFile, 'title' | 'bodyId' | 'figures'> & {
  /** Whether another editor has written over this version. */
  isOverwritten?: boolean;
  /** The session of the editor that had written it. */
  writtenIn?: string;
};

export const versions = (org: Org, { area }: Kind) => versionsOf<State>(org, area);

const stateOf = (org: Org, { title, bodyId, figures }: StoredFile): State => ({
  title,
  figures,
  bodyId: org.files.copy(bodyId),
});

/**
 * Keeps what somebody has written before another editor writes over it. When the two take turns, the latest
 * text from one editor holds what the earlier ones did, so those go.
 */
export function keepOverwritten(org: Org, kind: Kind, file: StoredFile) {
  const { id, writtenBy, writtenIn } = file;
  const openedAt = marks(org, kind).usedAt(writtenBy, id);
  for (const { id: versionId, savedBy, savedAt, state } of versions(org, kind).of(id)) {
    const isSameEditor = state.isOverwritten && savedBy === writtenBy && state.writtenIn === writtenIn;
    if (!isSameEditor || !openedAt || savedAt < openedAt) continue;
    org.files.remove(state.bodyId);
    versions(org, kind).remove(versionId);
  }
  versions(org, kind).keep(id, { ...stateOf(org, file), isOverwritten: true, writtenIn }, writtenBy);
}

export const saveVersion = (org: Org, user: SessionUser, kind: Kind, id: string) =>
  void versions(org, kind).keep(id, stateOf(org, reach(org, user, kind, id, 'edit')), user.id);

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
  versions(org, kind).keep(id, stateOf(org, file), file.writtenBy);
  return opened(org, user, kind, change(org, user, kind, file, { title, bodyId: org.files.copy(bodyId) }));
}
