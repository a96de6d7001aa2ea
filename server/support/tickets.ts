import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createTicketSchema,
  OPEN_TICKET_STATUSES,
  type SessionUser,
  type SupportTicket,
  sortTickets,
  type TicketCriteria,
  type TicketList,
  type TicketQueue,
  type updateTicketSchema,
} from '@/shared';

import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { dueTimes, isBreached } from './serviceLevels';
import { triage } from './triage';

/** What changes by itself, such as names and lateness, is found out when a ticket is read. */
type StoredTicket = Omit<SupportTicket, 'assigneeName' | 'slaBreached'> & {
  contactId?: string | null;
  watcherIds?: string[];
  /** What most lists ask for, so that they need not read every ticket there ever was. */
  isOpen: boolean;
  from: string;
};
type Ticket = Omit<StoredTicket, 'isOpen' | 'from'>;

const tickets = (org: Org) => org.records<StoredTicket>('ticket');

export const findTicket = (org: Org, id: string) => tickets(org).need(id, 'This ticket no longer exists.');

export const nameOf = ({ fullName, email }: SessionUser) => fullName ?? email;

export function viewTicket(org: Org, { contactId, watcherIds, isOpen, from, ...ticket }: StoredTicket): SupportTicket {
  const assignee = ticket.assigneeId ? users(org).find(ticket.assigneeId) : undefined;
  const [member] = users(org).where({ email: from });
  return {
    ...ticket,
    requester: { ...ticket.requester, name: ticket.requester.name ?? member?.fullName, userId: member?.id },
    assigneeId: assignee?.id ?? null,
    assigneeName: assignee && nameOf(assignee),
    slaBreached: isBreached(ticket),
  };
}

function keep(org: Org, ticket: Ticket): StoredTicket {
  const { key, subject, description, requester } = ticket;
  const updatedAt = now().toISOString();
  const isOpen = OPEN_TICKET_STATUSES.includes(ticket.status);
  const solvedAt = isOpen ? null : (ticket.solvedAt ?? updatedAt);
  return tickets(org).put(
    { ...ticket, ...dueTimes(ticket), updatedAt, solvedAt, isOpen, from: requester.email.toLowerCase() },
    [key, subject, description, requester.email, requester.name].join(' '),
  );
}

function checkAssignee(org: Org, id: string | null | undefined) {
  if (id && !users(org).find(id)) refuse(400, 'This person is no longer in your organization.');
}

/** Takes a matter that somebody brings, by whatever way, into the help desk. */
export function createTicket(org: Org, input: output<typeof createTicketSchema>): SupportTicket {
  const { requesterEmail: email, requesterName: name, assigneeId = null, ...about } = input;
  checkAssignee(org, assigneeId);
  const number = org.nextNumber('ticket');
  const createdAt = now().toISOString();
  const ticket: Ticket = {
    ...about,
    id: randomUUID(),
    number,
    key: `HD-${number}`,
    status: 'new',
    requester: { email, name: name || undefined },
    assigneeId,
    createdAt,
    updatedAt: createdAt,
  };
  return viewTicket(org, keep(org, triage(org, 'create', ticket)));
}

/** Every change of a ticket goes this way, so that its times are right and the triage rules see it. */
export function updateTicket(
  org: Org,
  id: string,
  changes: output<typeof updateTicketSchema> & Pick<SupportTicket, 'firstResponseAt'>,
): SupportTicket {
  checkAssignee(org, changes.assigneeId);
  return viewTicket(org, keep(org, triage(org, 'update', { ...findTicket(org, id), ...changes })));
}

export const removeTicket = (org: Org, id: string) => tickets(org).remove(findTicket(org, id).id);

/** All of them, or some. Those of somebody who has left belong to nobody. */
export function allTickets(org: Org, which: Partial<StoredTicket> = {}, words?: string): StoredTicket[] {
  const people = new Set(
    users(org)
      .all()
      .map(({ id }) => id),
  );
  return tickets(org)
    .where(which, { words })
    .map((ticket) => (people.has(ticket.assigneeId ?? '') ? ticket : { ...ticket, assigneeId: null }));
}

/** Which of the open tickets a queue holds. */
const IN_QUEUE: Partial<Record<TicketQueue, (ticket: StoredTicket, user: SessionUser) => boolean>> = {
  mine: ({ assigneeId }, { id }) => assigneeId === id,
  unassigned: ({ assigneeId }) => !assigneeId,
  pending: ({ status }) => status === 'pending',
};

/** Who works at the help desk sees every ticket, everybody else their own. Those that wait for a reply come first. */
export function listTickets(org: Org, user: SessionUser, criteria: TicketCriteria): TicketList {
  const { q, status, statuses, priority, assigneeId, queue = 'all', tag, limit = 50, offset = 0 } = criteria;
  const from = criteria.requesterEmail?.toLowerCase();
  const worksHere = user.accessibleModuleKeys?.includes('support') ?? true;
  const isAsked = (ticket: StoredTicket) =>
    (worksHere || ticket.from === user.email) &&
    (!status || ticket.status === status) &&
    (!statuses || statuses.split(',').includes(ticket.status)) &&
    (!priority || ticket.priority === priority) &&
    (!assigneeId || ticket.assigneeId === assigneeId) &&
    (!tag || ticket.tags.includes(tag)) &&
    (IN_QUEUE[queue]?.(ticket, user) ?? true);
  const which = { ...(from && { from }), ...(queue !== 'all' && { isOpen: queue !== 'solved' }) };
  const found = sortTickets(allTickets(org, which, q).filter(isAsked), 'due');
  return { tickets: found.slice(offset, offset + limit).map((ticket) => viewTicket(org, ticket)), total: found.length };
}
