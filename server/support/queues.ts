import {
  hasModule,
  type SessionUser,
  sortTickets,
  type TicketCriteria,
  type TicketList,
  type TicketQueue,
} from '@/shared';

import { admit } from '../core/access';
import type { Org } from '../core/store';
import { agentsOf, allTickets, findTicket, type ListedTicket, viewTicket } from './tickets';

/** Which of the open tickets a queue holds. */
const IN_QUEUE: Partial<Record<TicketQueue, (ticket: ListedTicket, user: SessionUser) => boolean>> = {
  mine: ({ assigneeId }, { id }) => assigneeId === id,
  unassigned: ({ assigneeId }) => !assigneeId,
  pending: ({ status }) => status === 'pending',
};

/**
 * Tickets: all for whoever works at the help desk, and for everybody else their own. Those that wait for a reply come
 * first, or the latest.
 */
export function listTickets(org: Org, user: SessionUser, criteria: TicketCriteria): TicketList {
  const {
    q,
    status,
    statuses,
    priority,
    assigneeId,
    queue = 'all',
    tag,
    order = 'due',
    limit = 50,
    offset = 0,
  } = criteria;
  const from = criteria.requesterEmail?.toLowerCase();
  const worksHere = hasModule(user, 'support');
  if (criteria.order) admit(org, user, 'support'); // Only the queues of the help desk ask for an order.
  const isAsked = (ticket: ListedTicket) =>
    (worksHere || ticket.from === user.email) &&
    (!status || ticket.status === status) &&
    (!statuses || statuses.split(',').includes(ticket.status)) &&
    (!priority || ticket.priority === priority) &&
    (!assigneeId || ticket.assigneeId === assigneeId) &&
    (!tag || ticket.tags.includes(tag)) &&
    (IN_QUEUE[queue]?.(ticket, user) ?? true);
  const which = { ...(from && { from }), ...(queue !== 'all' && { isOpen: queue !== 'solved' }) };
  const agentOf = agentsOf(org);
  const found = sortTickets(allTickets(org, which, q, agentOf).filter(isAsked), order);
  const page = found.slice(offset, offset + limit);
  return { tickets: page.map(({ id }) => viewTicket(org, findTicket(org, id), agentOf)), total: found.length };
}
