import {
  type BookingAppointment,
  bookingBookSchema,
  bookingPageInputSchema,
  bookingServiceInputSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { changeAppointment } from '../bookings/appointments';
import { setAvailability } from '../bookings/availability';
import { book } from '../bookings/booking';
import { countVisit, createPage, openPage } from '../bookings/bookingPages';
import { createService } from '../bookings/services';
import { assignmentOf, freeSlots } from '../bookings/slots';
import { at } from '../core/clock';
import { accept } from '../core/rules';
import { users } from '../core/session';
import type { Org, Store } from '../core/store';
import { addDays, dayAt } from '../core/zone';
import { daysAgo } from './ago';
import { personAt } from './people';

const hours = (days: number[], ...ranges: [string, string][]) =>
  days.map((weekday) => ({ weekday, ranges: ranges.map(([start, end]) => ({ start, end })) }));

const STAFF = {
  Amara: { title: 'Lighting advice', weekly: hours([1, 2, 3, 4, 5], ['09:00', '12:00'], ['13:00', '17:00']) },
  Rosa: { title: 'Showroom', weekly: hours([1, 2, 3, 4, 5, 6], ['10:00', '13:00'], ['14:00', '18:00']) },
  Theo: { title: 'Photographer', weekly: hours([1, 2, 3, 4], ['13:00', '18:00']) },
};

const question = (key: string, label: string, required = false) => ({ key, label, required, kind: 'text' });

const SERVICES = [
  {
    name: 'Lighting consultation',
    description: 'Bring a plan or a few photographs of the room. We light it together, with real lamps.',
    durationMin: 60,
    bufferMin: 15,
    priceCents: 12_000,
    depositCents: 4000,
    locationKind: 'showroom',
    locationLabel: 'Showroom, 14 Harbour Street',
    color: '#f5a623',
    staff: ['Amara', 'Rosa'],
    questions: [question('q1', 'Which room is it for?', true), question('q2', 'How high is the ceiling?')],
  },
  {
    name: 'Hanging a pendant',
    description: 'We bring the ladder, hang your lamp and take the packaging away.',
    durationMin: 90,
    bufferMin: 30,
    priceCents: 9500,
    locationKind: 'onsite',
    color: '#8ee0a8',
    staff: ['Rosa'],
    questions: [question('q1', 'Your address', true)],
  },
  {
    name: 'An hour in the studio',
    description: 'Photographs of one lamp on a wall of your choice.',
    durationMin: 60,
    bufferMin: 30,
    priceCents: 26_000,
    depositCents: 10_000,
    locationKind: 'showroom',
    locationLabel: 'Studio 2',
    color: '#5cc8f5',
    staff: ['Theo'],
  },
];

const PAGES = [
  { name: 'Visit Wickford', description: 'Advice, and a hand with the ladder.', status: 'live', offers: [0, 1] },
  { name: 'Studio hours', description: 'For people who sell lamps.', status: 'live', offers: [2] },
  { name: 'Trade evenings', description: 'Begins with the spring collection.', status: 'draft', offers: [] },
];

type Visit = {
  /** Days from today. The appointment is on that day, or on the next on which there is a free time. */
  day: number;
  page?: number;
  service?: number;
  guest: string;
  answer?: string;
  /** Which of the day's free times. */
  time?: number;
  status?: BookingAppointment['status'];
};

const VISITS: Visit[] = [
  { day: -40, guest: 'Ida Holm', answer: 'Kitchen', status: 'no_show' },
  { day: -20, guest: 'Marcus Bell', answer: 'Hall', time: 3, status: 'completed' },
  { day: -16, page: 1, service: 2, guest: 'Priya Raman', status: 'completed' },
  { day: -9, service: 1, guest: 'Clara Benson', answer: '3 Mill Lane', status: 'completed' },
  { day: -6, guest: 'Owen Hughes', answer: 'Reading corner', time: 4, status: 'no_show' },
  { day: -3, guest: 'Sofia Marin', answer: 'Staircase', time: 2, status: 'completed' },
  { day: -1, guest: 'Tomas Weber', answer: 'Workshop', time: 5, status: 'completed' },
  { day: 0, guest: 'Marcus Bell', answer: 'Dining table', time: 6 },
  { day: 1, page: 1, service: 2, guest: 'Priya Raman', time: 2 },
  { day: 1, service: 1, guest: 'Ida Holm', answer: '21 Quay Street', time: 4 },
  { day: 2, guest: 'Grace Lindon', answer: 'Bedroom', time: 1 },
  { day: 3, guest: 'Henrik Dahl', answer: 'Café, 40 square metres', time: 7 },
  { day: 4, guest: 'Amelia Stone', answer: 'Bathroom', time: 3 },
];

/** What Wickford offers its guests, and who has come. */
export function fillBookings(store: Store, org: Org) {
  const idOf = (name: string) => personAt(org, name).id;
  for (const [name, about] of Object.entries(STAFF)) setAvailability(org, idOf(name), about);
  const services = SERVICES.map(({ staff, ...about }) =>
    createService(
      org,
      personAt(org, 'Amara'),
      accept(bookingServiceInputSchema, {
        cancelPolicy: 'Free up to 24 hours before.',
        currency: organizationOf(org).currency,
        ...about,
        staffIds: staff.map(idOf),
      }),
    ),
  );
  const slugs = PAGES.map(({ offers, ...about }) => {
    const serviceIds = offers.map((index) => services[index]?.id);
    return at(daysAgo(60), () => createPage(store, org, accept(bookingPageInputSchema, { ...about, serviceIds }))).slug;
  });

  for (const { day, page = 0, service: index = 0, guest, answer = '', time = 0, status } of VISITS) {
    const open = openPage(store, slugs[page] ?? '');
    const service = services[index] as (typeof services)[number];
    const appointment = at(daysAgo(4 - Math.min(day, 0)), () => {
      for (let visits = 0; visits < 3; visits++) countVisit(open);
      const from = dayAt('Europe/London', daysAgo(-day).getTime());
      const wish = { service, assignment: assignmentOf(open.page, service), from, to: addDays(from, 14) };
      const slots = freeSlots(org, wish);
      const ofDay = slots.filter(({ startAt }) => startAt.slice(0, 10) === slots[0]?.startAt.slice(0, 10));
      const { startAt, staffId } = ofDay[time % ofDay.length] ?? {};
      const guestEmail = `${guest.toLowerCase().replace(' ', '.')}@post.test`;
      const about = { guestName: guest, guestEmail, timezone: 'Europe/London', payMethod: 'card' };
      const intake = [{ key: 'q1', value: answer }];
      return book(open, accept(bookingBookSchema, { ...about, serviceId: service.id, startAt, staffId, intake }));
    });
    const user = users(org).find(appointment.staffId);
    if (status && user) changeAppointment(org, user, appointment.id, { status });
  }
}
