import type { SessionUser, SuiteFile } from '@/shared';

import { ownerName } from '../core/people';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { Written } from '../core/written';
import { rightTo } from './access';
import { marks, readBody, type StoredFile } from './files';
import type { Kind } from './kinds';

export const nameOf = (org: Org) => remember((id) => ownerName(org, id));

/** Files as one person sees them in a list, without their content. */
export function asSeenBy(org: Org, user: SessionUser, kind: Kind) {
  const name = nameOf(org);
  const starred = new Set(marks(org, kind).starredBy(user));
  return (file: StoredFile): SuiteFile => {
    const { id, title, ownerId, shares, lastEditedBy, sourceDriveFileId, figures } = file;
    return {
      id,
      title,
      starred: starred.has(id),
      myPermission: rightTo(file, user) ?? 'view',
      shares,
      updatedAt: file.trashedAt ?? file.updatedAt,
      lastEditedByName: name(lastEditedBy),
      ...(file.trashedAt && { isTrashed: true }),
      ...{ ownerId, ownerName: name(ownerId), lastEditedBy, sourceDriveFileId, ...figures },
    };
  };
}

/** A file as its editor needs it, but for its content. It may have been changed after it was thrown away. */
function forEditor(org: Org, user: SessionUser, kind: Kind, file: StoredFile) {
  const seen = asSeenBy(org, user, kind)(file);
  const isLater = file.updatedAt > seen.updatedAt;
  return { ...seen, ...(isLater && { updatedAt: file.updatedAt }), heard: file.heard };
}

/** A whole file. */
export const whole = (org: Org, user: SessionUser, kind: Kind, file: StoredFile, body = readBody(org, file)) => ({
  ...forEditor(org, user, kind, file),
  [kind.body]: body,
});

/**
 * An open file as an answer. Its content goes out as it is kept: to parse and write a large one again would hold
 * everybody up.
 */
export const opened = (org: Org, user: SessionUser, kind: Kind, file: StoredFile) =>
  new Written(
    JSON.stringify(forEditor(org, user, kind, file)).slice(0, -1),
    `,"${kind.body}":`,
    org.files.read(file.bodyId) ?? 'null',
    '}',
  );
