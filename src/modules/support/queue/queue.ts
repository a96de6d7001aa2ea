import { HOUR } from '@/shared/durations';
import { replyDue, type SupportTicket, TICKET_QUEUES, type TicketQueue } from '@/shared/support';

import { formatClock, pretty } from '../format';

/** What an entry of the drawer shows. */
export const pathToQueue = (path?: string): TicketQueue => TICKET_QUEUES.find((queue) => queue === path) ?? 'open';

export const pageName = (path?: string, label?: string) => (path ? label || pretty(path) : 'Ticket workspace');

const SOON = 4 * HOUR;
const PRESSING = { light: '#A8360F', dark: '#FF8A66' };
const QUIET = { light: '#5B6585', dark: '#8792B8' };

/** What a ticket's card says about the time that is left. Who was helped without a reply waits for none. */
export function dueLine(ticket: SupportTicket, dark: boolean, now = Date.now()) {
  const { slaBreached, firstResponseAt, solvedAt } = ticket;
  const due = replyDue(ticket);
  const isSoon = slaBreached || (due !== null && Date.parse(due) - now < SOON);
  const color = (isSoon ? PRESSING : QUIET)[dark ? 'dark' : 'light'];
  if (slaBreached) return { label: firstResponseAt || solvedAt ? 'SLA breached' : 'First reply overdue', color };
  return due ? { label: `First reply due ${formatClock(due)}`, color } : undefined;
}
