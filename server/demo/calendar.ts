import { createEventSchema, type SessionUser } from '@/shared';

import { answerInvitation, createCalendarEvent } from '../calendar/events';
import { subscribe } from '../calendar/subscriptions';
import { findCandidates } from '../contacts/candidates';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { personAt } from './people';

type Plan = {
  /** Days from today. */
  day: number;
  /** Without a time it takes the whole day. */
  at?: string;
  /** How long it takes: minutes, or days when it has no time. */
  takes?: number;
  title: string;
  location?: string;
  description?: string;
  by?: string;
  with?: string[];
  visibility?: 'private';
};

const NORA = 'owner@wickford.test';
const THEO = 'theo@wickford.test';
const AMARA = 'amara@wickford.test';
const JUN = 'jun@wickford.test';
const HELEN = 'helen.marsh@lumenhotels.test';
const PIOTR = 'piotr@zielinskiglass.test';
const INES = 'ines@quietrooms.test';

const PLANS: Plan[] = [
  { day: -24, at: '10:00', takes: 90, title: 'Spring orders: what sold, what stayed', with: [AMARA] },
  { day: -17, title: 'Catalogue goes to print' },
  { day: -12, at: '14:00', takes: 60, title: 'Library ceiling with Samuel Adeyemi', location: 'Adeyemi & Stone' },
  { day: -9, at: '15:00', takes: 45, title: 'Six parcels to Oslo', location: 'Loading bay', with: [JUN] },
  { day: -6, at: '09:30', takes: 60, title: 'Sample for Lumen Hotels', location: 'Workshop', with: [JUN] },
  { day: -6, at: '13:00', takes: 90, title: 'Sketches for the Pier floor lamp' },
  { day: -5, at: '11:00', takes: 60, title: 'Fair stand: first drawings', with: [AMARA, THEO] },
  { day: -5, at: '15:30', takes: 45, title: 'Bank', visibility: 'private' },
  { day: -4, at: '09:00', takes: 30, title: 'Week ahead', with: [THEO, AMARA, JUN] },
  { day: -4, at: '14:00', takes: 120, title: 'Dimmer trials', location: 'Workshop', by: JUN, with: [NORA] },
  { day: -3, title: 'Jun in Sheffield', by: JUN, with: [NORA] },
  { day: -3, at: '10:30', takes: 60, title: 'Brass samples from Victor Blanc' },
  { day: -2, at: '10:00', takes: 180, title: 'Photographs: Harbour pendant', location: 'Studio 2', with: [THEO] },
  { day: -2, at: '11:00', takes: 45, title: 'Prices for Nordlys', with: [AMARA] },
  { day: -1, at: '09:30', takes: 45, title: 'Packaging without foam', with: [JUN] },
  { day: -1, at: '16:00', takes: 60, title: 'Portfolio: Priya Raman', location: 'Studio 1' },

  { day: 0, at: '07:30', takes: 45, title: 'Van leaves for Bristol', location: 'Loading bay', with: [JUN] },
  {
    day: 0,
    at: '09:30',
    takes: 90,
    title: 'Photographs: Meadow lamp',
    location: 'Studio 2',
    description: 'Warm wall, soft shadow, no reflections in the brass.\nTheo brings the long lens.',
    with: [THEO],
  },
  {
    day: 0,
    at: '10:00',
    takes: 60,
    title: 'Forty pendants for Bristol',
    description: 'Price per piece, two deliveries, and a cord that is 20 cm longer.',
    with: [HELEN, AMARA],
  },
  { day: 0, at: '11:00', takes: 60, title: 'Opal glass', location: 'Workshop', by: JUN, with: [NORA] },
  { day: 0, at: '13:00', takes: 0, title: 'Courier collects the samples' },
  {
    day: 0,
    at: '15:00',
    takes: 60,
    title: 'Discounts for the autumn fair',
    location: 'Front room',
    description: 'The discounts begin at ten pieces. Are we sure?',
    by: AMARA,
    with: [NORA, THEO],
  },

  { day: 1, title: 'First kiln at Zielinski Glass', with: [PIOTR] },
  { day: 1, at: '09:00', takes: 30, title: 'Week ahead', with: [THEO, AMARA, JUN] },
  { day: 1, at: '11:00', takes: 60, title: 'Winter issue of Quiet Rooms', with: [INES, THEO] },
  { day: 1, at: '12:30', takes: 60, title: 'Physiotherapy', by: JUN, visibility: 'private' },
  { day: 2, takes: 3, title: 'Light fair in Oslo', location: 'Hall B, stand 14', with: [AMARA] },
  { day: 2, at: '10:00', takes: 120, title: 'Build the stand', location: 'Hall B', with: [AMARA] },
  { day: 3, at: '12:00', takes: 60, title: 'Lunch with Mina Halvorsen', location: 'Nordlys Interiors' },
  { day: 3, at: '22:00', takes: 150, title: 'Night photographs at the quay', location: 'Aker Brygge', with: [THEO] },
  { day: 4, at: '14:00', takes: 90, title: 'Take the stand down', location: 'Hall B', with: [AMARA] },
  { day: 5, at: '09:30', takes: 60, title: 'What Oslo brought', with: [THEO, AMARA, JUN] },
  { day: 5, at: '13:30', takes: 60, title: 'Quiet dimmer for the Pier wall lights', by: JUN, with: [NORA] },
  { day: 6, at: '10:00', takes: 90, title: 'Sketches for the Pier floor lamp' },
  { day: 9, at: '10:00', takes: 60, title: 'Second kiln: colours', with: [PIOTR] },
  { day: 13, at: '15:00', takes: 60, title: 'Proofs for the winter issue', with: [INES] },
  { day: 18, title: 'First 24 pendants leave for Bristol', with: [JUN] },
  { day: 27, at: '11:00', takes: 90, title: 'Spring collection: first ideas', with: [THEO, AMARA, JUN] },
];

/** Wickford's people enter their times where the server runs. */
function timesOf({ day, at, takes = 1 }: Plan) {
  const [hour = 0, minute = 0] = at?.split(':').map(Number) ?? [];
  const time = (days: number, minutes: number, milliseconds = 0) => {
    const date = new Date();
    date.setDate(date.getDate() + days);
    date.setHours(hour, minutes, 0, milliseconds);
    return date.toISOString();
  };
  return at
    ? { startAt: time(day, minute), endAt: time(day, minute + takes) }
    : { startAt: time(day, 0), endAt: time(day + takes, 0, -1), allDay: true };
}

export function fillCalendars(org: Org, owner: SessionUser) {
  const person = (email: string) => personAt(org, email);
  const { timeZone: timezone } = Intl.DateTimeFormat().resolvedOptions();
  for (const plan of PLANS) {
    const { title, location, description, visibility, by = NORA, with: guests = [] } = plan;
    const attendees = guests.flatMap((email) => findCandidates(org, person(by), email, 1));
    const input = { title, location, description, visibility, timezone, attendees, ...timesOf(plan) };
    const { id } = createCalendarEvent(org, person(by), accept(createEventSchema, input));
    for (const guest of guests)
      if (guest === THEO || by === JUN) answerInvitation(org, person(guest), id, { status: 'accepted' });
  }
  subscribe(org, owner, { targetUserId: person(JUN).id });
}
