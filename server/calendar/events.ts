import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { CalendarEvent, createEventSchema, EventAttendee, SessionUser } from '@/shared';

import { users } from '../core/session';
import type { Org } from '../core/store';

const events = (org: Org) => org.records<CalendarEvent>('event');

/** Events are ordered by their times as texts, so all times have one shape. */
const instant = (time: string) => new Date(time).toISOString();

function invited(org: Org, organizer: SessionUser, input: output<typeof createEventSchema>): EventAttendee[] {
  const members = input.attendeeIds.flatMap((id) => users(org).find(id) ?? []);
  const chosen = [
    ...members.map(({ id, email, fullName }) => ({ userId: id, email, name: fullName, contactId: null })),
    ...(input.attendees ?? []),
  ];
  const self = { userId: organizer.id, email: organizer.email, name: organizer.fullName };
  const byEmail = new Map(chosen.map((person) => [person.email.toLowerCase(), person]));
  byEmail.delete(organizer.email);
  return [
    { ...self, name: self.name ?? null, contactId: null, rsvp: 'accepted', organizer: true },
    ...[...byEmail.values()].map(({ userId, email, name, contactId }) => ({
      userId: userId ?? users(org).where({ email: email.toLowerCase() })[0]?.id ?? null,
      email,
      name: name ?? null,
      contactId: contactId ?? null,
      rsvp: 'pending',
      organizer: false,
    })),
  ];
}

/** Puts an event into the calendars of its organiser and of everybody invited. */
export function createCalendarEvent(
  org: Org,
  organizer: SessionUser,
  input: output<typeof createEventSchema>,
): CalendarEvent {
  const { attendeeIds, attendees, recurrence, ...about } = input;
  return events(org).put({
    ...about,
    id: randomUUID(),
    description: about.description ?? null,
    location: about.location ?? null,
    startAt: instant(about.startAt),
    endAt: instant(about.endAt),
    status: 'confirmed',
    organizerId: organizer.id,
    organizerName: organizer.fullName ?? organizer.email,
    attendees: invited(org, organizer, input),
    meetingLink: about.meetingLink ?? null,
    color: about.color ?? null,
  });
}
