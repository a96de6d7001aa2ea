import type { DocCriteria, SessionUser } from '@/shared';

import type { Org } from '../core/store';
import { principalOf } from './access';
import { filesOf, marks, type StoredFile } from './files';
import type { Kind } from './kinds';
import { asSeenBy } from './view';

const newestFirst = (a: StoredFile, b: StoredFile) =>
  (b.trashedAt ?? b.updatedAt).localeCompare(a.trashedAt ?? a.updatedAt);

const sharedWith = (org: Org, user: SessionUser, kind: Kind) =>
  filesOf(org, kind)
    .where({ isShared: true, trashedAt: null })
    .filter(({ shares }) => shares.some(({ principal }) => principal === principalOf(user)));

/** The person's own files, unless others are asked for. What is starred may belong to anybody. */
export function listFiles(org: Org, user: SessionUser, kind: Kind, criteria: DocCriteria) {
  const { q, folderId, ownedByMe, sharedWithMe, starred, trashed = false, limit = 100, offset = 0 } = criteria;
  const own = sharedWithMe ? [] : filesOf(org, kind).where({ ownerId: user.id });
  const others = sharedWithMe || (starred && !ownedByMe) ? sharedWith(org, user, kind) : [];
  const ids = (files: { id: string }[]) => new Set(files.map(({ id }) => id));
  const withStar = new Set(marks(org, kind).starredBy(user));
  const withWords = q?.trim() ? ids(filesOf(org, kind).where({}, { words: q })) : null;
  const found = [...own, ...others]
    .filter(({ trashedAt }) => Boolean(trashedAt) === trashed)
    .filter(({ id }) => starred === undefined || withStar.has(id) === starred)
    .filter((file) => folderId === undefined || file.folderId === folderId)
    .filter(({ id }) => withWords?.has(id) ?? true)
    .sort(newestFirst);
  return {
    [kind.list]: found.slice(offset, offset + limit).map(asSeenBy(org, user, kind)),
    total: found.length,
  };
}
