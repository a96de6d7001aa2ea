import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  type CalendarEvent,
  type createEventSchema,
  type EventAttendee,
  type EventCriteria,
  meetingCodeIn,
  memberName,
  type Rsvp,
  type SessionUser,
  type updateEventSchema,
} from '@/shared';
import { DAY } from '@/shared/basics/durations';
import { holds } from '@/shared/basics/holds';

import { readersBehind } from '../admin/addresses';
import { instant, now } from '../core/clock';
import { checkSeen, onNewest, sentIn } from '../core/newest';
import type { Listing } from '../core/questions';
import { type Drawers, registerTexts } from '../core/records';
import { refuse } from '../core/refusals';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { subscribedPeople } from './subscriptions';

type Invited = Partial<Pick<output<typeof createEventSchema>, 'attendeeIds' | 'attendees'>>;

export type StoredEvent = CalendarEvent & {
  /** The code of the meeting to which its link leads. */
  meeting?: string;
};

const events = (org: Drawers) => org.records<StoredEvent>('event');
registerTexts<StoredEvent>('event', ({ title, description, location }) => [title, description, location].join(' '));

type Hear = (org: Org, event: StoredEvent, isOff: boolean) => void;
const listeners: Hear[] = [];
/** Calls the listener for every event that is planned, changed or called off, within the same transaction. */
export const onEvent = (hear: Hear) => void listeners.push(hear);

function keepEvent(org: Org, event: CalendarEvent): CalendarEvent {
  const stored = events(org).put({ ...event, meeting: meetingCodeIn(event.meetingLink) });
  for (const hear of listeners) hear(org, stored, stored.status === 'cancelled');
  return stored;
}

const stored = (org: Org, id: string) => events(org).need(id, 'This event no longer exists.');

/** An end before the start is none: such an event stands at its start. */
function span(from: string, to: string) {
  const latest = Math.max(Date.parse(from), Date.parse(to));
  return { startAt: instant(from), endAt: new Date(latest).toISOString() };
}

const asOrganizer = ({ id, email, fullName }: Pick<SessionUser, 'id' | 'email' | 'fullName'>): EventAttendee => ({
  userId: id,
  email,
  name: fullName ?? null,
  contactId: null,
  rsvp: 'accepted',
  organizer: true,
});

/** Whom an address invites: the people of a group, or whoever reads what comes to it, as they have calendars. */
function invitedBy<Guest extends { email: string }>(org: Org, guest: Guest) {
  const readers = readersBehind(org, guest.email.toLowerCase(), true).flatMap((id) => users(org).find(id) ?? []);
  const present = readers.filter(({ status }) => status !== 'disabled');
  return present.length > 0 ? present : [guest];
}

/** The people behind the addresses of an invitation. Those who are there already stay as they are. */
const peopleBehind = (org: Org, guests: Invited['attendees'] = [], known: EventAttendee[] = []) =>
  guests.flatMap((guest) =>
    known.some(({ email }) => email === guest.email.toLowerCase()) ? [guest] : invitedBy<typeof guest>(org, guest),
  );

/** The organiser and everybody invited, each address once. Who was invited before keeps their answer. */
function attendeesOf(
  org: Org,
  { id, email, fullName }: SessionUser,
  { attendeeIds = [], attendees = [] }: Invited,
  before: EventAttendee[] = [],
): EventAttendee[] {
  const members = attendeeIds.flatMap((userId) => users(org).find(userId) ?? []);
  type Guest = { email: string; name?: string | null; contactId?: string | null };
  const chosen: Guest[] = [...members, ...attendees];
  const byEmail = new Map(chosen.map((person) => [person.email.toLowerCase(), person]));
  byEmail.delete(email);
  const guests = [...byEmail].map(([address, { name, contactId }]) => {
    const [member] = users(org).where({ email: address });
    const known = before.find((attendee) => attendee.email === address);
    return {
      userId: member?.id ?? null,
      email: address,
      name: member?.fullName ?? name ?? null,
      contactId: contactId ?? known?.contactId ?? null,
      rsvp: known?.rsvp ?? 'pending',
      organizer: false,
    };
  });
  return [asOrganizer({ id, email, fullName }), ...guests];
}

/**
 * Puts an event into the calendars of its organiser and of everybody invited. A stranger who brings a group's address
 * does not bring its people.
 */
export function createCalendarEvent(
  org: Org,
  organizer: SessionUser,
  input: output<typeof createEventSchema>,
  isFromOutside = false,
): CalendarEvent {
  const { attendeeIds, attendees: guests, recurrence, ...about } = input;
  const attendees = isFromOutside ? guests : peopleBehind(org, guests);
  return keepEvent(org, {
    ...about,
    ...span(about.startAt, about.endAt),
    id: randomUUID(),
    description: about.description ?? null,
    location: about.location ?? null,
    status: 'confirmed',
    organizerId: organizer.id,
    organizerName: memberName(organizer),
    attendees: attendeesOf(org, organizer, { attendeeIds, attendees }),
    meetingLink: about.meetingLink ?? null,
    color: about.color ?? null,
  });
}

/** The event whose people meet under this code. */
export const findEventByMeeting = (org: Drawers, meeting: string) => events(org).where({ meeting }, { limit: 1 })[0];

const isIn = (userId: string, { organizerId, attendees }: CalendarEvent) =>
  organizerId === userId || attendees.some((attendee) => attendee.userId === userId);

type IsClosed = (org: Org, user: SessionUser, eventId: string) => boolean;
const closures: IsClosed[] = [];

/** Says which events are closed to a colleague as private ones are, though nobody has called them private. */
export const registerClosures = (isClosed: IsClosed) => void closures.push(isClosed);

type TitleFor = (org: Org, guest: SessionUser, eventId: string) => string | undefined;
const titles: TitleFor[] = [];

/** Says what an event is called for a colleague who is its guest, where its own words are for its host alone. */
export const nameForGuests = (titleFor: TitleFor) => void titles.push(titleFor);

/** An event as a person sees it. Of other people's private ones they see only that these people are busy. */
function viewEvent(org: Org, { meeting, ...event }: StoredEvent, user: SessionUser): CalendarEvent {
  const isOpen = () => event.visibility === 'public' && !closures.some((isClosed) => isClosed(org, user, event.id));
  if (event.organizerId === user.id) return event;
  if (!isIn(user.id, event) && !isOpen())
    return { ...event, title: 'Busy', description: null, location: null, attendees: [], meetingLink: null };
  const title = titles.map((titleFor) => titleFor(org, user, event.id)).find(Boolean);
  return title ? { ...event, title, description: null } : event;
}

const matches = ({ title, description, location }: CalendarEvent, q: string) =>
  holds([title, description, location].join(' '), q);

/** The events of a person's own calendar, or of a colleague's, that touch a stretch of time. */
export function listCalendarEvents(org: Org, user: SessionUser, criteria: EventCriteria): CalendarEvent[] {
  const { from, to, userId, includeSubscribed, q } = criteria;
  const people = userId ? [userId] : [user.id, ...(includeSubscribed ? subscribedPeople(org, user) : [])];
  // A whole day is that day everywhere, so it may be over here, or not have begun, while it still stands elsewhere.
  const earliest = { day: from ? instant(from, -DAY) : '', moment: from ? instant(from) : '' };
  const latest = { day: to ? instant(to, DAY) : '~', moment: to ? instant(to) : '~' };
  const touches = ({ allDay, startAt, endAt }: CalendarEvent) => {
    const kind = allDay ? 'day' : 'moment';
    return endAt >= earliest[kind] && startAt <= latest[kind];
  };
  const naming = people.length === 1 ? people[0] : undefined;
  const found = events(org)
    .where({}, { by: 'endAt', from: earliest.day, naming })
    .filter((event) => touches(event) && people.some((person) => isIn(person, event)))
    .map((event) => viewEvent(org, event, user));
  return (q ? found.filter((event) => matches(event, q)) : found).sort(
    (a, b) => Number(a.startAt > b.startAt) - Number(a.startAt < b.startAt),
  );
}

/** The first of a person's own calendar that hold all these words. */
export const findOwnEvents = (
  org: Org,
  user: SessionUser,
  listing: Pick<Listing<StoredEvent>, 'words' | 'limit'>,
): CalendarEvent[] =>
  events(org)
    .where({}, { ...listing, by: 'startAt', naming: user.id })
    .filter((event) => isIn(user.id, event))
    .map((event) => viewEvent(org, event, user));

/** Fields that tell about the event, and not when it is. */
const UNASKED = ['description', 'location', 'meeting', 'meetingLink', 'organizerName', 'reminders', 'title'] as const;

/** What keeps people from other things in a stretch of time, and whom: an invitation does until it is declined. */
export const busyEvents = (org: Org, from: string, to: string) =>
  events(org)
    .where({}, { by: 'endAt', from, without: UNASKED })
    .filter(({ startAt, endAt, status }) => startAt < to && startAt < endAt && status !== 'cancelled')
    .map((event) => ({
      event,
      userIds: event.attendees.flatMap(({ userId, rsvp }) => (userId && rsvp !== 'declined' ? userId : [])),
    }));

export const getCalendarEvent = (org: Org, user: SessionUser, id: string) => viewEvent(org, stored(org, id), user);

/** An event for whoever may change it. */
export function ownEvent(org: Org, user: SessionUser, id: string) {
  const event = stored(org, id);
  return event.organizerId === user.id ? event : refuse(403, 'Only the organizer can change or delete this event.');
}

type Times = Pick<CalendarEvent, 'startAt' | 'endAt'>;

/**
 * When a changed event takes place. Its start and its end are merged one by one with what has been saved meanwhile,
 * unless it has been moved to another time altogether: a start here and an end there would make it last for days.
 */
function timesOf(newest: Times, merged: Times, chosen: Partial<Times>) {
  const { startAt, endAt } = span(chosen.startAt ?? newest.startAt, chosen.endAt ?? newest.endAt);
  const isMoved = merged.startAt !== newest.startAt || merged.endAt !== newest.endAt;
  const isApart = endAt <= newest.startAt || newest.endAt <= startAt;
  return isMoved && isApart ? { startAt, endAt } : span(merged.startAt, merged.endAt);
}

/** The people of an event at another time. What they have answered was about the earlier one. */
const askAgain = ({ attendees }: CalendarEvent) =>
  attendees.map((attendee) => (attendee.organizer ? attendee : { ...attendee, rsvp: 'pending' }));

export function updateCalendarEvent(
  org: Org,
  user: SessionUser,
  id: string,
  input: output<typeof updateEventSchema>,
): CalendarEvent {
  const before = ownEvent(org, user, id);
  const guests = before.attendees.filter(({ organizer }) => !organizer);
  const invitations = guests.map(({ userId, email, name, contactId }) => ({ userId, email, name, contactId }));
  const { attendeeIds, attendees, recurrence, ...changes } = onNewest({ ...before, attendees: invitations }, input);
  const event = { ...before, ...changes };
  const times = timesOf(before, event, sentIn(input));
  const known = times.startAt === before.startAt && times.endAt === before.endAt ? before.attendees : askAgain(before);
  const invited = (attendeeIds || attendees) && { attendeeIds, attendees: peopleBehind(org, attendees, known) };
  return keepEvent(org, { ...event, ...times, attendees: invited ? attendeesOf(org, user, invited, known) : known });
}

export function deleteCalendarEvent(org: Org, user: SessionUser, id: string): CalendarEvent {
  const event = ownEvent(org, user, id);
  events(org).remove(id);
  for (const hear of listeners) hear(org, event, true);
  return event;
}

/**
 * Who goes on with an event of somebody who leaves. What was private goes to the first colleague who was invited, and to
 * nobody where there is none.
 */
export function heirOf(org: Org, { visibility, attendees }: CalendarEvent, leaver: SessionUser, heir: SessionUser) {
  if (visibility === 'public') return heir;
  const invited = attendees.flatMap(({ userId }) => (userId && userId !== leaver.id && users(org).find(userId)) || []);
  return invited.find(worksHere);
}

/** Takes somebody out of an event, which goes to another organiser where it was theirs. */
export function passOn(org: Org, event: CalendarEvent, { id }: SessionUser, heir: SessionUser) {
  const others = event.attendees.filter(({ userId }) => userId !== id);
  if (event.organizerId !== id) return keepEvent(org, { ...event, attendees: others });
  const attendees = [asOrganizer(heir), ...others.filter(({ userId }) => userId !== heir.id)];
  return keepEvent(org, { ...event, organizerId: heir.id, organizerName: memberName(heir), attendees });
}

/** All that somebody still has before them. */
export const comingEvents = (org: Org, { id }: SessionUser): CalendarEvent[] =>
  events(org)
    .where({}, { by: 'endAt', from: now().toISOString(), naming: id })
    .filter((event) => isIn(id, event));

/** Answers an invitation. The answer says which time it is for. */
export function answerInvitation(org: Org, user: SessionUser, id: string, step: Rsvp): CalendarEvent {
  const event = stored(org, id);
  const mine = event.attendees.find(({ userId, organizer }) => userId === user.id && !organizer);
  if (!mine) return refuse(403, 'You are not invited to this event.');
  checkSeen({ startAt: event.startAt, endAt: event.endAt }, step);
  const attendees = event.attendees.map((attendee) => (attendee === mine ? { ...mine, rsvp: step.status } : attendee));
  return viewEvent(org, events(org).put({ ...event, attendees }), user);
}
