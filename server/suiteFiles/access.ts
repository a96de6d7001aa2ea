import { FILE_PERMISSIONS, type SessionUser } from '@/shared';

import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { filesOf, type StoredFile } from './files';
import type { Kind } from './kinds';

/** The rights, from the weakest on. Each includes those before it. */
const RIGHTS = [...FILE_PERMISSIONS, 'owner'] as const;
type Right = (typeof RIGHTS)[number];

export const principalOf = ({ id }: Pick<SessionUser, 'id'>) => `user:${id}`;

/** What somebody may do with a file. Undefined where they may not open it: the trash is its owner's alone. */
export function rightTo({ ownerId, trashedAt, shares }: StoredFile, user: SessionUser): Right | undefined {
  if (ownerId === user.id) return 'owner';
  if (trashedAt) return undefined;
  return shares.find(({ principal }) => principal === principalOf(user))?.permission;
}

const REFUSALS: Record<Right, (title: string) => string> = {
  view: (title) => `You cannot open “${title}”.`,
  comment: (title) => `You can read “${title}”, but not comment on it.`,
  edit: (title) => `You can read “${title}”, but not change it.`,
  owner: (title) => `Only the owner of “${title}” can do this.`,
};

/** A file for somebody who has the right to it. */
export function reach(org: Org, user: SessionUser, kind: Kind, id: string, right: Right = 'view') {
  const file = filesOf(org, kind).need(id, `This ${kind.noun} no longer exists.`, (found) => !!rightTo(found, user));
  const held = rightTo(file, user) ?? 'view';
  return RIGHTS.indexOf(held) < RIGHTS.indexOf(right) ? refuse(403, REFUSALS[right](file.title)) : file;
}
