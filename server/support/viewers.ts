import { memberName, type SessionUser } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';

import { now } from '../core/clock';
import type { Org } from '../core/store';
import { findTicket } from './tickets';

type Visit = { id: string; ticketId: string; name: string; userId: string; at: number };

/** After which time somebody has left a ticket. Nobody says so. */
const VISIT = 2 * MINUTE;

/** Notes that a person looks at a ticket, and tells them who else does. */
export function lookAt(org: Org, user: SessionUser, id: string) {
  const { id: ticketId } = findTicket(org, id);
  const visits = org.records<Visit>('ticket-visit');
  const at = now().getTime();
  visits.removeWhere({}, { by: 'at', below: at - VISIT });
  visits.put({ id: `${ticketId} ${user.id}`, ticketId, userId: user.id, name: memberName(user), at });
  const others = visits.where({ ticketId }).filter(({ userId }) => userId !== user.id);
  return { viewers: others.map(({ name }) => ({ name })) };
}
