import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type createTicketSchema,
  memberName,
  OPEN_TICKET_STATUSES,
  type SessionUser,
  type SupportTicket,
  type updateTicketSchema,
} from '@/shared';

import { needModule, whoMayOpen } from '../core/access';
import { now } from '../core/clock';
import { onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { dueTimes, isBreached, resumed } from './serviceLevels';
import { triage } from './triage';

/** A stored ticket lacks what changes by itself, such as names and lateness. */
type StoredTicket = Omit<SupportTicket, 'assigneeName' | 'slaBreached'> & {
  contactId?: string | null;
  watcherIds?: string[];
  /** Whether the ticket is open, which most lists ask for, so that they need not read every ticket there ever was. */
  isOpen: boolean;
  /**
   * The address of whoever brought the ticket, by which they find it. It is empty once they have left, since others may
   * get that address.
   */
  from: string;
  hasLeft?: boolean;
  countsFrom?: string;
};
type Ticket = Omit<StoredTicket, 'isOpen' | 'from'>;

const tickets = (org: Org) => org.records<StoredTicket>('ticket');

export const findTicket = (org: Org, id: string) => tickets(org).need(id, 'This ticket no longer exists.');

/** Finds people of the help desk. The tickets of somebody who can open none any more belong to nobody. */
export const agentsOf = (org: Org) =>
  remember((id) => {
    const person = users(org).find(id);
    return person && whoMayOpen(org, 'support', [person])[0];
  });

export function viewTicket(
  org: Org,
  { contactId, watcherIds, isOpen, from, hasLeft, countsFrom, ...ticket }: StoredTicket,
  agentOf = agentsOf(org),
): SupportTicket {
  const assignee = agentOf(ticket.assigneeId ?? '');
  const [member] = users(org).where({ email: from });
  return {
    ...ticket,
    requester: { ...ticket.requester, name: ticket.requester.name ?? member?.fullName, userId: member?.id },
    assigneeId: assignee?.id ?? null,
    assigneeName: assignee && memberName(assignee),
    firstResponseAt: ticket.firstResponseAt ?? null,
    solvedAt: ticket.solvedAt ?? null,
    slaBreached: isBreached(ticket),
  };
}

function keepTicket(org: Org, ticket: Ticket): StoredTicket {
  const { key, subject, description, requester, hasLeft } = ticket;
  const from = hasLeft ? '' : requester.email.toLowerCase();
  const updatedAt = now().toISOString();
  const isOpen = OPEN_TICKET_STATUSES.includes(ticket.status);
  const solvedAt = isOpen ? null : (ticket.solvedAt ?? updatedAt);
  const counted = isOpen ? resumed(ticket) : ticket;
  return tickets(org).put(
    { ...counted, ...dueTimes(counted), updatedAt, solvedAt, isOpen, from },
    [key, subject, description, requester.email, requester.name].join(' '),
  );
}

function checkAssignee(org: Org, id: string | null | undefined) {
  if (!id) return;
  const person = users(org).find(id) ?? refuse(400, 'This person is no longer in your organization.');
  needModule(org, person, 'support');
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
  return viewTicket(org, keepTicket(org, triage(org, 'create', ticket)));
}

/** Changes a ticket. Every change goes this way, so that its times are right and the triage rules see it. */
export function updateTicket(
  org: Org,
  id: string,
  input: output<typeof updateTicketSchema> & Pick<SupportTicket, 'firstResponseAt'>,
): SupportTicket {
  const before = findTicket(org, id);
  const changes = onNewest(viewTicket(org, before), input);
  checkAssignee(org, changes.assigneeId);
  return viewTicket(org, keepTicket(org, triage(org, 'update', { ...before, ...changes })));
}

/** Takes the address from the tickets of somebody who leaves. Their name stays. */
export function leaveTickets(org: Org, leaver: SessionUser) {
  for (const { requester, ...ticket } of tickets(org).where({ from: leaver.email })) {
    const name = requester.name ?? memberName(leaver);
    tickets(org).put({ ...ticket, requester: { ...requester, name }, hasLeft: true, from: '' });
  }
}

export const removeTicket = (org: Org, id: string) => tickets(org).remove(findTicket(org, id).id);

/** Fields that only the page of a ticket shows. */
const UNLISTED = ['contactId', 'description', 'requester', 'subject', 'watcherIds'] as const;
export type ListedTicket = Omit<StoredTicket, (typeof UNLISTED)[number]>;

/** All tickets, or some, as `viewTicket` shows them. */
export const allTickets = (
  org: Org,
  which: Partial<StoredTicket> = {},
  words?: string,
  agentOf = agentsOf(org),
): ListedTicket[] =>
  tickets(org)
    .where(which, { words, without: UNLISTED })
    .map((ticket) => (agentOf(ticket.assigneeId ?? '') ? ticket : { ...ticket, assigneeId: null }));
