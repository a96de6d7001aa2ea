import type { output } from 'zod';

import {
  type BookingAppointment,
  type BookingWeek,
  type bookingAppointmentPatchSchema,
  type CalendarEvent,
  hasModule,
  type SessionUser,
  updateEventSchema,
} from '@/shared';
import { DAY } from '@/shared/basics/durations';
import { isSame } from '@/shared/basics/isSame';

import { organizationOf } from '../admin/organization';
import { nameForGuests, onEvent, registerClosures } from '../calendar/events';
import { callOffEvent, changeEvent, registerBookings } from '../calendar/invitations';
import { instant, now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { ownerName } from '../core/people';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import { accept } from '../core/rules';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { whenAt } from '../core/when';
import { dayAt } from '../core/zone';
import { availabilityOf } from './availability';
import { type Appointment, appointments, deposits, isOn, titleOf } from './records';
import { blockedTimes, bookedShare, staffDiaries } from './workload';

const LONGEST = 92 * DAY;

function viewAppointment(appointment: Appointment): BookingAppointment {
  const {
    serviceId,
    pageId,
    staffIds,
    bufferMin,
    timezone,
    createdAt,
    meetingLink,
    eventId,
    leftEventId,
    isLead,
    sent,
    ...shown
  } = appointment;
  return shown;
}

/** An appointment that its people will not keep: on a day off, of somebody who is disabled, or beside another one. */
function clashOf(org: Org, ahead: Appointment[]): string | undefined {
  const hoursOf = remember((id) => availabilityOf(org, id));
  const isDisabled = remember((id) => users(org).find(id)?.status === 'disabled');
  const isOff = ({ startAt }: Appointment, id: string) => {
    const { timezone, overrides } = hoursOf(id);
    return overrides.some(({ date, kind }) => kind === 'off' && date === dayAt(timezone, Date.parse(startAt)));
  };
  for (const appointment of ahead) {
    const { staffIds, guestName, startAt, endAt } = appointment;
    const timeFor = (id: string) => whenAt(startAt, hoursOf(id).timezone);
    for (const id of staffIds) {
      const name = ownerName(org, id);
      const isMet = (other: Appointment) =>
        other !== appointment && other.staffIds.includes(id) && other.startAt < endAt && other.endAt > startAt;
      const other = ahead.find(isMet);
      if (isDisabled(id))
        return `${name} is disabled, and ${guestName} comes: ${timeFor(id)}. Cancel it here, or write to the guest.`;
      const clash = isOff(appointment, id)
        ? `${name} has a day off when ${guestName} comes: ${timeFor(id)}.`
        : other && `${name} expects ${guestName} and ${other.guestName} at once: ${timeFor(id)}.`;
      const host = ownerName(org, appointment.staffId);
      if (clash) return `${clash} ${host} can move the appointment in Calendar, and anybody can cancel it here.`;
    }
  }
  return undefined;
}

/** Names the guests of a week who have once not come. Those who are still expected can be called before. */
function missedOf(org: Org, week: Appointment[], ahead: Appointment[]): string | undefined {
  const missed = new Set(
    appointments(org)
      .where({ status: 'no_show' })
      .map(({ guestEmail }) => guestEmail),
  );
  const hasMissed = ({ guestEmail }: Appointment) => missed.has(guestEmail);
  const unsure = ahead.find(hasMissed);
  if (unsure) return `${unsure.guestName} once did not come. A short call the day before may help.`;
  const met = week.find(hasMissed);
  return met && `${met.guestName} once did not come.`;
}

/** The appointments of a week, and what there is to say of them. */
export function listWeek(org: Org, start: string, end: string): BookingWeek {
  const from = instant(start);
  const span = { start: Date.parse(from), end: Math.min(Date.parse(end), Date.parse(from) + LONGEST) };
  const to = new Date(span.end).toISOString();
  const week = appointments(org).where({}, { by: 'startAt', from, below: to });
  const taking = week.filter(isOn);
  const diaries = staffDiaries(org, span);
  const ahead = taking.filter(({ status, endAt }) => status === 'confirmed' && endAt > now().toISOString());
  return {
    appointments: week.map(viewAppointment),
    blocked: blockedTimes(org, diaries, span),
    booked: taking.length,
    noShows: taking.filter(({ status }) => status === 'no_show').length,
    ...deposits(taking),
    utilisation: bookedShare(diaries, span),
    hint: clashOf(org, ahead) ?? missedOf(org, taking, ahead),
  };
}

/** Guests hear of it when they are expected at another time, or no longer. */
export function changeAppointment(
  org: Org,
  user: SessionUser,
  id: string,
  input: output<typeof bookingAppointmentPatchSchema>,
): BookingAppointment {
  const { status, startAt } = input;
  const before = appointments(org).need(id, 'This appointment no longer exists.');
  const time = whenAt(before.startAt, organizationOf(org).timezone);
  checkSeen({ startAt: before.startAt }, input, `This appointment has been moved meanwhile: ${time}.`);
  if (status !== before.status) checkSeen({ status: before.status }, input); // With the same status, this may be a retry after a lost answer.
  if (!isOn(before) && status !== 'cancelled') refuse(409, 'This appointment has been cancelled.');
  const organizer = users(org).find(before.staffId) ?? { ...user, id: before.staffId };
  if (startAt) move(org, organizer, before, instant(startAt));
  if (status === 'cancelled' && before.eventId) callOffEvent(org, organizer, before.eventId, {});
  const moved = appointments(org).find(id) ?? before;
  return viewAppointment(appointments(org).put({ ...moved, status: status ?? moved.status }));
}

function move(org: Org, organizer: SessionUser, appointment: Appointment, startAt: string) {
  const { id, staffIds, staffName, eventId } = appointment;
  const endAt = instant(startAt, Date.parse(appointment.endAt) - Date.parse(appointment.startAt));
  const isInTheWay = (other: Appointment) =>
    other.id !== id && isOn(other) && other.startAt < endAt && staffIds.some((one) => other.staffIds.includes(one));
  const later = appointments(org).where({}, { by: 'endAt', from: startAt });
  if (later.some((other) => other.endAt > startAt && isInTheWay(other)))
    refuse(409, `${staffName} has another appointment then.`);
  appointments(org).put({ ...appointment, startAt, endAt, sent: [] });
  if (eventId) changeEvent(org, organizer, eventId, accept(updateEventSchema, { startAt, endAt }));
}

/** The appointment that an event was made for. */
const behind = (org: Org, eventId: string): Appointment | undefined =>
  appointments(org).where({ eventId })[0] ?? appointments(org).where({ leftEventId: eventId })[0];

// Guests have told the people of Bookings who they are, not the whole company.
registerClosures((org, user, eventId) => !hasModule(user, 'bookings') && behind(org, eventId) !== undefined);

// A colleague who has booked reads no more in the calendar than other guests do in their letters.
nameForGuests((org, { id, email }, eventId) => {
  const appointment = behind(org, eventId);
  const isGuest = appointment?.guestEmail === email && !appointment.staffIds.includes(id);
  return isGuest ? titleOf(appointment) : undefined;
});

registerBookings((org, eventId) => {
  const appointment = behind(org, eventId);
  if (!appointment) return;
  const { eventId: isExpected, serviceName, timezone } = appointment;
  return isExpected ? { title: titleOf(appointment), timezone } : { title: serviceName };
});

/**
 * The appointment with its new people, where somebody has taken over from a colleague, or one of several is no longer
 * there.
 */
function servedBy(org: Org, appointment: Appointment, { organizerId: staffId, attendees }: CalendarEvent): Appointment {
  const isThere = (id: string) => id !== staffId && attendees.some(({ userId }) => userId === id);
  const staffIds = [staffId, ...appointment.staffIds.filter(isThere)];
  if (isSame(staffIds, appointment.staffIds)) return appointment;
  const staffName = staffIds.map((id) => ownerName(org, id)).join(', ');
  return appointments(org).put({ ...appointment, staffId, staffIds, staffName });
}

/** What its host does with an appointment in the calendar holds here, too. */
onEvent((org, event, isCalledOff) => {
  const { id: eventId, startAt, endAt, location, meetingLink, attendees } = event;
  const [found] = appointments(org).where({ eventId });
  if (!found) return;
  const appointment = servedBy(org, found, event);
  // A guest who is taken out has read that it is off.
  const isOff = isCalledOff || !attendees.some(({ email }) => email === appointment.guestEmail);
  // A deleted event in the past does not call off what has taken place.
  const isAhead = appointment.status === 'confirmed' && appointment.endAt > now().toISOString();
  const left = { eventId: null, leftEventId: eventId };
  if (isOff) appointments(org).put({ ...appointment, ...left, ...(isAhead && { status: 'cancelled' }) });
  else {
    const isMoved = startAt !== appointment.startAt || endAt !== appointment.endAt;
    // Reminders tell of the time, the place and the call that the guest has read last.
    const news = { startAt, endAt, locationLabel: location ?? '', meetingLink };
    appointments(org).put({ ...appointment, ...news, ...(isMoved && { sent: [] }) });
  }
});
