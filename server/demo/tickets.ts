import { createTicketSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { createTicket } from '../support/tickets';

const HOUR = 3_600_000;

const TICKETS = [
  {
    hoursAgo: 190,
    requesterName: 'Samuel Adeyemi',
    requesterEmail: 'samuel@adeyemistone.test',
    subject: 'A longer cord for the library ceiling',
    description: 'The ceiling is 3.4 m high. Can the pendant hang a metre lower?',
    priority: 'low',
  },
  {
    hoursAgo: 52,
    requesterName: 'Helen Marsh',
    requesterEmail: 'helen.marsh@lumenhotels.test',
    subject: 'Pier wall light hums below 20 %',
    description: 'In room 12, with the dimmer that came with it.',
    priority: 'high',
  },
  {
    hoursAgo: 31,
    requesterName: 'Mina Halvorsen',
    requesterEmail: 'mina@nordlys.test',
    subject: 'Display stand wobbles',
    description: 'The one in our window, on the left side.',
    priority: 'normal',
  },
] as const;

export function fillTickets(org: Org) {
  for (const { hoursAgo, ...ticket } of TICKETS)
    at(new Date(Date.now() - hoursAgo * HOUR), () => createTicket(org, accept(createTicketSchema, ticket)));
}
