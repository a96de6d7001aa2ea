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
import { DAY } from '@/shared/durations';
import { isSame } from '@/shared/isSame';

import { closeEvents, onEvent } from '../calendar/events';
import { callOffEvent, changeEvent } from '../calendar/invitations';
import { instant, now } from '../core/clock';
import { ownerName } from '../core/people';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import { accept } from '../core/rules';
import { users } from '../core/session';
import type { Org } from '../core/store';
import { whenAt } from '../core/when';
import { dayAt } from '../core/zone';
import { availabilityOf } from './availability';
import { hasMissed } from './letters';
import { type Appointment, appointments, deposits, isOn } from './records';
import { blockedTimes, bookedShare, staffDiaries } from './workload';

const LONGEST = 92 * DAY;

function view(appointment: Appointment): BookingAppointment {
  const { serviceId, pageId, staffIds, bufferMin, timezone, createdAt, meetingLink, eventId, isLead, sent, ...shown } =
    appointment;
  return shown;
}

/** An appointment on a day that somebody has taken off since. */
function onDayOff(org: Org, appointments: Appointment[]): string | undefined {
  const hoursOf = remember((id) => availabilityOf(org, id));
  const isOff =
    ({ startAt }: Appointment) =>
    (id: string) => {
      const { timezone, overrides } = hoursOf(id);
      return overrides.some(({ date, kind }) => kind === 'off' && date === dayAt(timezone, Date.parse(startAt)));
    };
  for (const appointment of appointments) {
    const away = appointment.staffIds.find(isOff(appointment));
    if (away) {
      const time = whenAt(appointment.startAt, hoursOf(away).timezone);
      const clash = `${ownerName(org, away)} has a day off when ${appointment.guestName} comes: ${time}.`;
      return `${clash} Move the appointment in Calendar, or cancel it here.`;
    }
  }
  return undefined;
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
  const unsure = ahead.find((one) => hasMissed(org, one));
  return {
    appointments: week.map(view),
    blocked: blockedTimes(org, diaries, span),
    booked: taking.length,
    noShows: taking.filter(({ status }) => status === 'no_show').length,
    ...deposits(taking),
    utilisation: bookedShare(diaries, span),
    hint:
      onDayOff(org, ahead) ??
      (unsure && `${unsure.guestName} once did not come. A short call the day before may help.`),
  };
}

/** Guests hear of it when they are expected at another time, or no longer. */
export function changeAppointment(
  org: Org,
  user: SessionUser,
  id: string,
  { status, startAt }: output<typeof bookingAppointmentPatchSchema>,
): BookingAppointment {
  const before = appointments(org).need(id, 'This appointment no longer exists.');
  if (!isOn(before) && status !== 'cancelled') refuse(409, 'This appointment has been cancelled.');
  const organizer = users(org).find(before.staffId) ?? { ...user, id: before.staffId };
  if (startAt) move(org, organizer, before, instant(startAt));
  if (status === 'cancelled' && before.eventId) callOffEvent(org, organizer, before.eventId);
  const moved = appointments(org).find(id) ?? before;
  return view(appointments(org).put({ ...moved, status: status ?? moved.status }));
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

// Guests have told the people of Bookings who they are, not the whole company.
closeEvents((org, user, eventId) => !hasModule(user, 'bookings') && appointments(org).count({ eventId }) > 0);

/** Somebody has taken over from a colleague who has left, or one of several is no longer there. */
function servedBy(org: Org, appointment: Appointment, { organizerId: staffId, attendees }: CalendarEvent): Appointment {
  const isThere = (id: string) => id !== staffId && attendees.some(({ userId }) => userId === id);
  const staffIds = [staffId, ...appointment.staffIds.filter(isThere)];
  if (isSame(staffIds, appointment.staffIds)) return appointment;
  const staffName = staffIds.map((id) => ownerName(org, id)).join(', ');
  return appointments(org).put({ ...appointment, staffId, staffIds, staffName });
}

/** What its host does with an appointment in the calendar holds here, too. */
onEvent((org, event, isCalledOff) => {
  const { id: eventId, startAt, endAt, attendees } = event;
  const [found] = appointments(org).where({ eventId });
  if (!found) return;
  const appointment = servedBy(org, found, event);
  // A guest who is taken out has read that it is off.
  const isOff = isCalledOff || !attendees.some(({ email }) => email === appointment.guestEmail);
  // Whoever tidies up their calendar does not call off what has taken place.
  const isAhead = appointment.status === 'confirmed' && appointment.endAt > now().toISOString();
  if (isOff) appointments(org).put({ ...appointment, eventId: null, ...(isAhead && { status: 'cancelled' }) });
  else if (startAt !== appointment.startAt || endAt !== appointment.endAt)
    appointments(org).put({ ...appointment, startAt, endAt, sent: [] });
});
