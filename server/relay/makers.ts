import { memberName, type RelayMade, type SessionUser } from '@/shared';

import { refusalsFor } from '../core/permissions';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';

/**
 * Who has made something that goes on working without them, and their name for when they have left. Older versions did not
 * keep it.
 */
export type Maker = { makerId?: string; maker?: string };

export const madeBy = (user: SessionUser): Maker => ({ makerId: user.id, maker: memberName(user) });

function standingOf(org: Org, id: string) {
  const person = users(org).find(id);
  if (!person) return 'left';
  if (!worksHere(person)) return 'disabled';
  return refusalsFor(org, person)['mail.outside'] ? 'barred' : 'here';
}

export function makerOf(org: Org, { makerId, maker }: Maker): RelayMade['madeBy'] {
  if (!makerId || !maker) return undefined;
  return { name: users(org).find(makerId)?.fullName || maker, standing: standingOf(org, makerId) };
}
