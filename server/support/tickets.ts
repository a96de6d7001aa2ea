import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createTicketSchema,
  OPEN_TICKET_STATUSES,
  type SessionUser,
  type SupportTicket,
  type TicketCriteria,
  type TicketList,
  type TicketPriority,
  type TicketQueue,
  type TicketStatus,
} from '@/shared';

import { now } from '../core/clock';
import { users } from '../core/session';
import type { Org } from '../core/store';

const HOUR = 3_600_000;

/** Within how many hours a requester hears from us, and the matter is settled. */
const SERVICE_LEVELS: Record<TicketPriority, [reply: number, solution: number]> = {
  urgent: [1, 8],
  high: [4, 24],
  normal: [8, 72],
  low: [24, 168],
};

const tickets = (org: Org) => org.records<SupportTicket>('ticket');

/** Takes a matter that somebody brings, by whatever way, into the help desk. */
export function createTicket(org: Org, input: output<typeof createTicketSchema>): SupportTicket {
  const { requesterEmail, requesterName, contactId, assigneeId = null, ...about } = input;
  const number = org.nextNumber('ticket');
  const created = now();
  const within = (hours: number) => new Date(created.getTime() + hours * HOUR).toISOString();
  const [reply, solution] = SERVICE_LEVELS[about.priority];
  const [requester] = users(org).where({ email: requesterEmail.toLowerCase() });
  const ticket: SupportTicket = {
    ...about,
    id: randomUUID(),
    number,
    key: `HD-${number}`,
    status: 'new',
    requester: { email: requesterEmail, name: requesterName ?? undefined, userId: requester?.id },
    assigneeId,
    assigneeName: assigneeId ? users(org).find(assigneeId)?.fullName : undefined,
    createdAt: created.toISOString(),
    updatedAt: created.toISOString(),
    slaFirstResponseDueAt: within(reply),
    slaResolveDueAt: within(solution),
    slaBreached: false,
  };
  return tickets(org).put(
    ticket,
    [ticket.key, ticket.subject, ticket.description, requesterEmail, requesterName].join(' '),
  );
}

/** Moves a ticket on. One that is solved remembers since when. */
export function setTicketStatus(org: Org, ticket: SupportTicket, status: TicketStatus): SupportTicket {
  const updatedAt = now().toISOString();
  return tickets(org).put({
    ...ticket,
    status,
    updatedAt,
    solvedAt: status === 'solved' ? updatedAt : ticket.solvedAt,
  });
}

const IN_QUEUE: Record<TicketQueue, (ticket: SupportTicket, user: SessionUser) => boolean> = {
  all: () => true,
  mine: ({ assigneeId }, { id }) => assigneeId === id,
  unassigned: ({ assigneeId }) => !assigneeId,
  open: ({ status }) => OPEN_TICKET_STATUSES.includes(status),
  pending: ({ status }) => status === 'pending',
  solved: ({ status }) => status === 'solved' || status === 'closed',
};

/** Who works at the help desk sees every ticket, everybody else their own. */
export function listTickets(org: Org, user: SessionUser, criteria: TicketCriteria): TicketList {
  const {
    q,
    status,
    statuses,
    priority,
    assigneeId,
    queue = 'all',
    requesterEmail,
    tag,
    limit = 50,
    offset = 0,
  } = criteria;
  const worksHere = user.accessibleModuleKeys?.includes('support') ?? true;
  const isAsked = (ticket: SupportTicket) => {
    const requester = ticket.requester.email.toLowerCase();
    return (
      (worksHere || requester === user.email) &&
      (!requesterEmail || requester === requesterEmail.toLowerCase()) &&
      (!status || ticket.status === status) &&
      (!statuses || statuses.split(',').includes(ticket.status)) &&
      (!priority || ticket.priority === priority) &&
      (!assigneeId || ticket.assigneeId === assigneeId) &&
      (!tag || ticket.tags.includes(tag)) &&
      IN_QUEUE[queue](ticket, user)
    );
  };
  const found = tickets(org).where({}, { by: 'updatedAt', descending: true, words: q }).filter(isAsked);
  return { tickets: found.slice(offset, offset + limit), total: found.length };
}
