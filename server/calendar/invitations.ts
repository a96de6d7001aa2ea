import type { output } from 'zod';

import {
  type CalendarEvent,
  type createEventSchema,
  type EventAttendee,
  meetingCodeIn,
  type SessionUser,
  type updateEventSchema,
} from '@/shared';

import { organizationOf } from '../admin/organization';
import { now } from '../core/clock';
import { checkSeen } from '../core/newest';
import { html } from '../core/page';
import type { Org } from '../core/store';
import { when } from '../core/when';
import { checkReaders } from '../mail/addresses';
import { deliverMail } from '../mail/mail';
import { createCalendarEvent, deleteCalendarEvent, getCalendarEvent, ownEvent, updateCalendarEvent } from './events';

const describe = ({ location, meetingLink, description, ...event }: CalendarEvent) =>
  html`<p><b>When</b> ${when(event)}</p>${[
    location && html`<p><b>Where</b> ${location}</p>`,
    meetingLink && html`<p><b>Meet</b> <a href="${meetingLink}">${meetingLink}</a></p>`,
    description && html`<p style="white-space: pre-line">${description}</p>`,
  ]}`.text;

/** The sentence for guests without an account, who learn before the meeting that they can't join, and not at its door. */
export const callNote = (org: Org, otherwise = 'answer this letter') =>
  `The call is open to people with an account at ${organizationOf(org).name}. Without one, ${otherwise}.`;

const timesOf = ({ startAt, endAt, allDay, timezone }: CalendarEvent) => ({ startAt, endAt, allDay, timezone });

type Booked = Pick<CalendarEvent, 'title'> & Partial<Pick<CalendarEvent, 'timezone'>>;
type Find = (org: Org, eventId: string) => Booked | undefined;
const finds: Find[] = [];

/**
 * Says what letters call an event that somebody from outside has booked, and in which zone they tell its times while its
 * guest comes. They tell of time, place and call: its other words are its host's own, or those of a stranger.
 */
export const registerBookings = (find: Find) => void finds.push(find);

/** What letters tell of an event, now and after it has changed. */
function tellingOf(org: Org, id: string) {
  const booked = finds.map((find) => find(org, id)).find(Boolean);
  const told = (event: CalendarEvent): CalendarEvent => {
    if (!booked) return event;
    const timezone = (!event.allDay && booked.timezone) || event.timezone;
    return { ...event, title: booked.title, description: null, timezone };
  };
  return { told, isBooked: booked !== undefined };
}

/** What an event is called for all of its people, guests from outside included. */
export const titleForAll = (org: Org, event: CalendarEvent) => tellingOf(org, event.id).told(event).title;

/** An event as its page and the editor show it. */
export const showEvent = (org: Org, user: SessionUser, id: string): CalendarEvent => ({
  ...getCalendarEvent(org, user, id),
  isBooked: tellingOf(org, id).isBooked,
});

/** Writes to people about an event that is not over yet. */
function writeToInvited(org: Org, { email }: SessionUser, what: string, event: CalendarEvent, people: EventAttendee[]) {
  const to = people
    .filter(({ organizer }) => !organizer)
    .map((person) => ({ email: person.email, name: person.name ?? undefined }));
  if (to.length === 0 || new Date(event.endAt) < now()) return;
  const isClosedToSome = meetingCodeIn(event.meetingLink) && people.some(({ userId }) => !userId);
  const note = isClosedToSome ? html`<p>${callNote(org)}</p>`.text : '';
  const letter = { to, subject: `${what}: ${event.title}`, body: describe(event) + note };
  deliverMail(org, { email, name: event.organizerName }, letter);
}

/** Tells people that it is off. They need no more words, which may be those of a stranger who has booked it in their name. */
const writeOff = (org: Org, user: SessionUser, event: CalendarEvent, people: EventAttendee[], what = 'Cancelled') =>
  writeToInvited(org, user, what, { ...event, meetingLink: null, description: '' }, people);

const emailsOf = (people: EventAttendee[]) => people.filter(({ organizer }) => !organizer).map(({ email }) => email);

/** Creates an event and invites its people by mail. */
export function planEvent(org: Org, user: SessionUser, input: output<typeof createEventSchema>): CalendarEvent {
  const event = createCalendarEvent(org, user, input);
  checkReaders(org, user, emailsOf(event.attendees));
  writeToInvited(org, user, 'Invitation', event, event.attendees);
  return event;
}

/** The people who expect to meet. */
const guests = ({ status, attendees }: CalendarEvent) => (status === 'cancelled' ? [] : attendees);

const without = (people: EventAttendee[], others: EventAttendee[]) =>
  people.filter(({ email }) => !others.some((other) => other.email === email));

/** Changes an event; its people hear of what is new to them. */
export function changeEvent(org: Org, user: SessionUser, id: string, input: output<typeof updateEventSchema>) {
  const { told, isBooked } = tellingOf(org, id);
  const before = told(getCalendarEvent(org, user, id));
  const changed = updateCalendarEvent(org, user, id, input);
  const event = told(changed);
  const added = without(guests(event), guests(before));
  // Guests who are expected hear of another time from anybody, but of words only from whoever may write to them.
  const saysMore = describe({ ...event, ...timesOf(before) }) !== describe(before) || before.title !== event.title;
  checkReaders(org, user, emailsOf(saysMore ? guests(event) : added));
  writeToInvited(org, user, 'Invitation', event, added);
  // The same time is no news because the organiser is in another zone today.
  const isAsBefore = [event.timezone, before.timezone].some(
    (timezone) => describe({ ...event, timezone }) === describe(before),
  );
  const isNews = before.title !== event.title || !isAsBefore;
  // Nobody needs the same words twice.
  const description = event.description === before.description ? '' : event.description;
  if (isNews) writeToInvited(org, user, 'Changed', { ...event, description }, without(guests(event), added));
  // An event goes on without whoever was taken off its list, but no appointment without its guest.
  const isOff = isBooked || event.status === 'cancelled';
  const gone = without(guests(before), guests(event));
  writeOff(org, user, before, gone, isOff ? 'Cancelled' : 'You are no longer invited');
  return changed;
}

/** Deletes an event and tells its people that it is off. */
export function callOffEvent(org: Org, user: SessionUser, id: string, step: object) {
  const { title, description, location, startAt, endAt } = getCalendarEvent(org, user, ownEvent(org, user, id).id);
  checkSeen({ title, description, location, startAt, endAt }, step);
  const { told } = tellingOf(org, id);
  const event = told(deleteCalendarEvent(org, user, id));
  writeOff(org, user, event, guests(event));
}
