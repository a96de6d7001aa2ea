import type { SupportTicket, TicketPriority } from '@/shared';
import { HOUR } from '@/shared/basics/durations';

import { now } from '../core/clock';

/** The hours within which a requester gets a reply, and a solution. */
const SERVICE_LEVELS: Record<TicketPriority, [reply: number, solution: number]> = {
  urgent: [1, 8],
  high: [4, 24],
  normal: [8, 72],
  low: [24, 168],
};

type Timed = Pick<
  SupportTicket,
  'createdAt' | 'priority' | 'slaFirstResponseDueAt' | 'firstResponseAt' | 'slaResolveDueAt' | 'solvedAt'
>;

/**
 * When something is due. The hours count from the day a ticket was opened; one that becomes more urgent has them from
 * then on, since nobody can be late for what was not urgent yet.
 */
function due({ createdAt }: Timed, hours: number, before?: string | null): string {
  const usual = Date.parse(createdAt) + hours * HOUR;
  const fromNow = now().getTime() + hours * HOUR;
  return new Date(Math.max(usual, Math.min(before ? Date.parse(before) : usual, fromNow))).toISOString();
}

export function dueTimes(ticket: Timed) {
  const [reply, solution] = SERVICE_LEVELS[ticket.priority];
  return {
    slaFirstResponseDueAt: due(ticket, reply, ticket.slaFirstResponseDueAt),
    slaResolveDueAt: due(ticket, solution, ticket.slaResolveDueAt),
  };
}

/** Whether somebody has waited too long, or still does. Who was helped without a reply waits for none. */
export function isBreached(ticket: Timed): boolean {
  const { slaFirstResponseDueAt, slaResolveDueAt, solvedAt } = ticket;
  const settled = solvedAt ?? now().toISOString();
  const replied = ticket.firstResponseAt ?? settled;
  return replied > (slaFirstResponseDueAt ?? replied) || settled > (slaResolveDueAt ?? settled);
}
