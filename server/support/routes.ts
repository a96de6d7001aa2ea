import { ticketQuerySchema } from '@/shared';

import type { MemberDoors } from '../core/doors';
import { listTickets } from './tickets';

/** Mail, contacts and chat show a person's tickets, so this list is open to everybody. */
export function ticketListRoutes(on: MemberDoors) {
  on.get('/support/tickets', ticketQuerySchema, ({ org, user, query }) => listTickets(org, user, query));
}
