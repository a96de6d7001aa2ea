import type { BookingAppointment, BookingPage, BookingService } from '@/shared';

import { headOf } from '../core/people';
import type { Listing } from '../core/questions';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';

export type Appointment = BookingAppointment & {
  serviceId: string;
  pageId: string;
  /** Everybody who serves. The appointment names the first of them. */
  staffIds: string[];
  bufferMin: number;
  /** The guest's time zone. */
  timezone: string;
  createdAt: string;
  /** The link of the call, if the appointment is one. */
  meetingLink: string | null;
  /** Its event in the calendar, while there is one. */
  eventId: string | null;
  /** The event that went on without its guest. It still holds what they have told. */
  leftEventId?: string;
  /** Whether it has brought a new lead. */
  isLead: boolean;
  /** The reminder steps that have gone out. */
  sent: string[];
};

/** Whom a guest can write to: who is there with them, or whoever runs the organisation once nobody of those works here. */
export const hostOf = (org: Org, { staffIds }: Pick<Appointment, 'staffIds'>) =>
  staffIds.flatMap((id) => users(org).find(id) ?? []).find(worksHere) ?? headOf(org);

/** What an appointment is called in calendars and letters. */
export const titleOf = ({ serviceName, guestName }: Appointment) => `${serviceName}: ${guestName}`.slice(0, 200);

export const appointments = (org: Org) => org.records<Appointment>('booking-appointment');
export const services = (org: Org) => org.records<BookingService>('booking-service');
export const pages = (org: Org) => org.records<Omit<BookingPage, 'bookings30d'>>('booking-page');

/** Fields of an appointment that neither figures nor diaries need. */
const OF_THE_VISIT = [
  'color',
  'depositStatus',
  'guestEmail',
  'guestName',
  'intake',
  'locationLabel',
  'pageId',
  'sent',
  'staffName',
  'timezone',
] as const;

/** Appointments for whoever counts them. */
export const countedAppointments = (org: Org, listing: Listing<Appointment>) =>
  appointments(org).where({}, { ...listing, without: OF_THE_VISIT });

/** Whether an appointment takes place, or took place. */
export const isOn = ({ status }: Pick<Appointment, 'status'>) => status !== 'cancelled';

/** Sums do not mix currencies: these are the deposits in the one in which most money stands. */
export function deposits(taken: Pick<Appointment, 'currency' | 'depositCents'>[]) {
  const sums = new Map<string, number>();
  for (const { currency, depositCents } of taken) sums.set(currency, (sums.get(currency) ?? 0) + depositCents);
  const [[currency, depositsCents] = ['USD', 0]] = [...sums].sort(([, one], [, other]) => other - one);
  return { currency, depositsCents };
}
