import type { output } from 'zod';

import { type docShareSchema, memberName, type SessionUser } from '@/shared';

import { needModule } from '../core/access';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { principalOf, reach } from './access';
import { filesOf, type StoredFile } from './files';
import { KINDS, type Kind } from './kinds';
import { opened } from './view';

const without = ({ shares }: StoredFile, principal: string) => shares.filter((share) => share.principal !== principal);

const setShares = (org: Org, user: SessionUser, kind: Kind, file: StoredFile, shares: StoredFile['shares']) =>
  opened(org, user, kind, filesOf(org, kind).put({ ...file, shares, isShared: shares.length > 0 }));

export function shareFile(org: Org, user: SessionUser, kind: Kind, id: string, share: output<typeof docShareSchema>) {
  const file = reach(org, user, kind, id, 'edit');
  const person = users(org).find(share.principal.replace(/^user:/, ''));
  if (!person || principalOf(person) !== share.principal)
    return refuse(400, 'Choose somebody who belongs to your organization.');
  if (person.id === file.ownerId) return refuse(400, `${memberName(person)} owns this already.`);
  needModule(org, person, 'productivity');
  return setShares(org, user, kind, file, [...without(file, share.principal), share]);
}

/** Takes people who have gone off every list of those with access. */
export function forgetShares(org: Org, hasGone: (userId: string) => boolean) {
  for (const kind of Object.values(KINDS))
    for (const file of filesOf(org, kind).where({ isShared: true })) {
      const shares = file.shares.filter(({ principal }) => !hasGone(principal.replace(/^user:/, '')));
      if (shares.length < file.shares.length) filesOf(org, kind).put({ ...file, shares, isShared: shares.length > 0 });
    }
}

/** Gives the documents of somebody who leaves to somebody else. Colleagues who share them go on working there. */
export function handOverFiles(org: Org, ownerId: string, heir: SessionUser) {
  forgetShares(org, (id) => id === ownerId);
  for (const kind of Object.values(KINDS))
    for (const file of filesOf(org, kind).where({ ownerId })) {
      const shares = without(file, principalOf(heir));
      filesOf(org, kind).put({ ...file, ownerId: heir.id, shares, isShared: shares.length > 0 });
    }
}

export function unshareFile(org: Org, user: SessionUser, kind: Kind, id: string, principal: string) {
  const file = reach(org, user, kind, id, 'edit');
  return setShares(org, user, kind, file, without(file, principal));
}
