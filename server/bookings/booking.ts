import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import { type BookingService, type bookingBookSchema, createEventSchema, createLeadSchema, locationOf } from '@/shared';
import { DAY, MINUTE } from '@/shared/basics/durations';

import { createCalendarEvent } from '../calendar/events';
import { answered } from '../core/answers';
import { instant, now } from '../core/clock';
import { once } from '../core/once';
import { needPerson } from '../core/people';
import { rateLimit } from '../core/rateLimit';
import { refuse } from '../core/refusals';
import { accept } from '../core/rules';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { newToken } from '../core/tokens';
import { when } from '../core/when';
import { createLead } from '../crm/leads';
import { isInTalks } from '../crm/people';
import { openRoom } from '../meet/rooms';
import { linkTo } from '../meet/view';
import { type OpenPage, serviceOn } from './bookingPages';
import { termsOf } from './guestForm';
import { confirm } from './letters';
import { type Appointment, appointments, titleOf } from './records';
import { assignmentOf, freeSlots } from './slots';

type Input = output<typeof bookingBookSchema>;

function answersTo({ questions }: BookingService, { intake }: Input) {
  const answers = questions.map(({ key, label, required }) => ({
    key,
    label,
    required,
    value: intake.find((answer) => answer.key === key)?.value ?? '',
  }));
  const missing = answers.find(({ required, value }) => required && !value);
  if (missing) refuse(400, `Please answer “${missing.label}”.`);
  return answers.filter(({ value }) => value).map(({ key, label, value }) => ({ key, label, value }));
}

/** The rate limit of a sender: nobody takes all times of a business, or has it write to everybody. */
const senders = rateLimit({ most: 10, minutes: 10 });

/** Where a booking comes from, what only its guest knows, and the terms that they have read. */
type Sender = { ip: string; key?: string; terms?: string };

/**
 * Takes a booking from outside. One that is sent again, because the answer got lost, books once. With other words it is
 * another one: a page that was opened once can book several times.
 */
export const bookAsGuest = (open: OpenPage, input: Input, { ip, key, terms }: Sender) =>
  once(open.org, [key || newToken(), JSON.stringify(input)], input, () => {
    if (terms && terms !== termsOf(serviceOn(open, input.serviceId)))
      refuse(409, 'This has changed since you opened it. Please read it again before you book.');
    const countSender = () => senders.count(`${open.org.id} ${ip}`);
    const appointment = book(open, input, countSender);
    return { id: appointment.id, confirmation: confirmationOf(appointment) };
  });

/** Takes a time for a guest if it is still free: into the calendar, with a confirmation for the guest and a lead. */
export function book(open: OpenPage, input: Input, countSender = () => {}): Appointment {
  const { org, page } = open;
  if (input.companyWebsite) refuse(400, 'This booking looks like it was made by a machine.');
  const service = serviceOn(open, input.serviceId);
  const intake = answersTo(service, input);
  const [startAt, guestEmail] = [instant(input.startAt), input.guestEmail.toLowerCase()];

  const days = { from: instant(startAt, -DAY).slice(0, 10), to: instant(startAt, DAY).slice(0, 10) };
  const wish = { ...days, service, assignment: assignmentOf(page, service), staffId: input.staffId };
  const slot =
    freeSlots(org, wish).find((one) => one.startAt === startAt) ??
    refuse(409, 'This time is no longer free. Please choose another one.');
  countSender();

  const appointment: Appointment = {
    ...slot,
    id: randomUUID(),
    serviceId: service.id,
    pageId: page.id,
    serviceName: service.name,
    endAt: instant(startAt, service.durationMin * MINUTE),
    bufferMin: service.bufferMin,
    guestName: input.guestName,
    guestEmail,
    timezone: input.timezone,
    locationLabel: locationOf(service),
    status: 'confirmed',
    color: service.color,
    depositStatus: service.depositCents > 0 ? 'recorded' : 'none',
    depositCents: service.depositCents,
    currency: service.currency,
    intake,
    createdAt: now().toISOString(),
    meetingLink: null,
    eventId: null,
    isLead: false,
    sent: [],
  };
  if (service.locationKind === 'meet') appointment.meetingLink = openCall(org, appointment);
  const eventId = intoCalendar(org, appointment, input.guestPhone);
  const isLead = becomesLead(org, appointment);
  const booked = appointments(org).put({ ...appointment, eventId, isLead });
  confirm(org, booked);
  return booked;
}

/** The room follows the event that holds its link. */
function openCall(org: Org, appointment: Appointment) {
  const { staffId, startAt: scheduledStartAt, endAt: scheduledEndAt } = appointment;
  const about = { title: titleOf(appointment), scheduledStartAt, scheduledEndAt };
  return linkTo(org, openRoom(org, needPerson(org, staffId), about));
}

function intoCalendar(org: Org, appointment: Appointment, phone?: string | null) {
  const { staffId, staffIds, guestName, guestEmail, intake, startAt, endAt, timezone, locationLabel, meetingLink } =
    appointment;
  const organizer = needPerson(org, staffId);
  const about = [phone && `Phone: ${phone}`, ...intake.map(({ label, value }) => answered(label, value))];
  const event = {
    title: titleOf(appointment),
    description: about.filter(Boolean).join('\n').slice(0, 5000),
    location: locationLabel,
    meetingLink,
    startAt,
    endAt,
    timezone, // The guest reads of changes in the same zone as of the booking.
    attendeeIds: staffIds,
    attendees: [{ email: guestEmail, name: guestName }],
  };
  return createCalendarEvent(org, organizer, accept(createEventSchema, event), true).id;
}

/** Makes a guest a new lead, unless they have booked before or stand in the pipeline already. */
function becomesLead(org: Org, { staffId, guestName, guestEmail }: Appointment) {
  if (appointments(org).count({ guestEmail }) > 0 || isInTalks(org, guestEmail)) return false;
  const lead = { contactName: guestName, contactEmail: guestEmail, source: 'Bookings' };
  createLead(org, users(org).find(staffId) ?? null, accept(createLeadSchema, lead));
  return true;
}

/** What guests read when they have booked. */
export const confirmationOf = ({ serviceName, staffName, ...appointment }: Appointment) =>
  `${serviceName} with ${staffName} is booked: ${when({ ...appointment, allDay: false })}.`;
