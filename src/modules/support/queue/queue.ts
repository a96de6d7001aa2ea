import { HOUR } from '@/shared/basics/durations';
import { replyDue, type SupportTicket, TICKET_QUEUES, type TicketQueue } from '@/shared/support';
import { palettes } from '@/theme/palettes';

import { formatDue, pretty } from '../format';

/** The queue of an entry in the drawer. */
export const pathToQueue = (path?: string): TicketQueue => TICKET_QUEUES.find((queue) => queue === path) ?? 'open';

export const pageName = (path?: string, label?: string) => (path ? label || pretty(path) : 'Ticket workspace');

const SOON = 4 * HOUR;

/** What a ticket's card says about the time that is left. For whoever was helped without a reply, no time runs. */
export function dueLine(ticket: SupportTicket, dark: boolean, now = Date.now()) {
  const { slaBreached, firstResponseAt, solvedAt } = ticket;
  const due = replyDue(ticket);
  const isSoon = slaBreached || (due !== null && Date.parse(due) - now < SOON);
  const { tones, muted } = palettes[dark ? 'dark' : 'light'];
  const color = isSoon ? tones.bad.fg : muted;
  if (slaBreached) return { label: firstResponseAt || solvedAt ? 'SLA breached' : 'First reply overdue', color };
  return due ? { label: `First reply due ${formatDue(due)}`, color } : undefined;
}
