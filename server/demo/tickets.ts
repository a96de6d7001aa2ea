import { createTicketSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { createTicket, setTicketStatus } from '../support/tickets';

const HOUR = 3_600_000;

const TICKETS = [
  {
    hoursAgo: 610,
    requesterName: 'Helen Marsh',
    requesterEmail: 'Helen.Marsh@LumenHotels.test',
    subject: 'Spare shades for the Bristol house',
    description: 'Two of the opal shades arrived with a chip. Can we have new ones before the opening?',
    priority: 'normal',
    status: 'solved',
    hoursTaken: 70,
  },
  {
    hoursAgo: 190,
    requesterName: 'Samuel Adeyemi',
    requesterEmail: 'samuel@adeyemistone.test',
    subject: 'A longer cord for the library ceiling',
    description: 'The ceiling is 3.4 m high. Can the pendant hang a metre lower?',
    priority: 'low',
    status: 'on_hold',
    hoursTaken: 20,
  },
  {
    hoursAgo: 52,
    requesterName: 'Helen Marsh',
    requesterEmail: 'helen.marsh@lumenhotels.test',
    subject: 'Pier wall light hums below 20 %',
    description: 'In room 12, with the dimmer that came with it.',
    priority: 'high',
    status: 'open',
    hoursTaken: 3,
  },
  {
    hoursAgo: 31,
    requesterName: 'Mina Halvorsen',
    requesterEmail: 'mina@nordlys.test',
    subject: 'Display stand wobbles',
    description: 'The one in our window, on the left side.',
    priority: 'normal',
  },
  {
    hoursAgo: 6,
    requesterName: 'Franziska Berger',
    requesterEmail: 'f.berger@post.test',
    subject: 'Which bulb fits the Meadow lamp?',
    description: 'I bought it at the fair and the box is gone.',
    priority: 'low',
  },
] as const;

export function fillTickets(org: Org) {
  for (const { hoursAgo, ...about } of TICKETS) {
    const hoursLater = (hours: number) => new Date(Date.now() - (hoursAgo - hours) * HOUR);
    const ticket = at(hoursLater(0), () => createTicket(org, accept(createTicketSchema, about)));
    if ('status' in about) at(hoursLater(about.hoursTaken), () => setTicketStatus(org, ticket, about.status));
  }
}
