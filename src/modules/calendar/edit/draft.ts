import type { AttendeeCandidate, CalendarEvent } from '@/shared/calendar';

import { addDays, daysBetween, endOfDay, startOfDay } from '../dates';
import { endOf, hasRealEnd, startOf } from '../events';

/** An event as the editor holds it. */
export type Draft = {
  title: string;
  location: string;
  notes: string;
  allDay: boolean;
  day: Date;
  /** Of the two times only hours and minutes count. */
  startTime: Date;
  endTime: Date;
  /** How many days after the first one it ends. No control changes it, and no change may lose it. */
  laterDays: number;
  meetOn: boolean;
  meetingLink: string | null;
  attendees: AttendeeCandidate[];
  /** Who may read it. No control changes it. */
  visibility: CalendarEvent['visibility'];
};

export type DraftProps = { draft: Draft; change: (changes: Partial<Draft>) => void };

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/** An hour later, but still on the same day. */
const anHourAfter = (start: Date) => new Date(Math.min(start.getTime() + HOUR, endOfDay(start).setSeconds(0, 0)));

const nextFullHour = (now: Date) => new Date(new Date(now).setHours(now.getHours() + 1, 0, 0, 0));

/** When a new event begins that is added to a day: at nine, unless the day comes with a time. */
export const startForNew = (date: Date) =>
  date.getTime() - startOfDay(date).getTime() < MINUTE ? new Date(new Date(date).setHours(9, 0, 0, 0)) : date;

export function newDraft(start = nextFullHour(new Date())): Draft {
  return {
    title: '',
    location: '',
    notes: '',
    allDay: false,
    day: start,
    startTime: start,
    endTime: anHourAfter(start),
    laterDays: 0,
    meetOn: false,
    meetingLink: null,
    attendees: [],
    visibility: 'public',
  };
}

/** Whom an event invites, without its organiser. */
export const guestsOf = ({ attendees }: CalendarEvent): AttendeeCandidate[] =>
  attendees
    .filter(({ organizer }) => !organizer)
    .map(({ userId, email, name, contactId }) => ({
      userId,
      email,
      name,
      contactId,
      source: userId ? 'directory' : 'contact',
    }));

export function draftOf(event: CalendarEvent): Draft {
  const [start, end] = [startOf(event), endOf(event)];
  return {
    title: event.title,
    location: event.location ?? '',
    notes: event.description ?? '',
    allDay: event.allDay,
    day: start,
    startTime: start,
    endTime: hasRealEnd(event) ? end : anHourAfter(start),
    laterDays: hasRealEnd(event) ? daysBetween(start, end) : 0,
    meetOn: Boolean(event.meetingLink),
    meetingLink: event.meetingLink,
    attendees: guestsOf(event),
    visibility: event.visibility,
  };
}

/** A copy begins its own call. */
export const copyOf = (event: CalendarEvent): Draft => ({ ...draftOf(event), meetingLink: null });

const combine = (day: Date, time: Date) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate(), time.getHours(), time.getMinutes());

/** When the event begins and ends. */
export function spanOf({ allDay, day, startTime, endTime, laterDays }: Draft) {
  const lastDay = addDays(day, laterDays);
  return allDay
    ? { start: startOfDay(day), end: endOfDay(lastDay) }
    : { start: combine(day, startTime), end: combine(lastDay, endTime) };
}

/** Why an event cannot be saved as it stands. */
export function problemOf(draft: Draft): string | null {
  const { start, end } = spanOf(draft);
  if (!draft.title.trim()) return 'Title is required.';
  return end > start ? null : 'End time must be after the start time.';
}

const keyOf = ({ userId, email }: AttendeeCandidate) => `${userId ?? ''}|${email.toLowerCase()}`;

/** Whether two lists name the same people, in any order. */
export const samePeople = (a: AttendeeCandidate[], b: AttendeeCandidate[]) =>
  a.map(keyOf).sort().join('\n') === b.map(keyOf).sort().join('\n');

/** What the server is told of an event, but for its people. */
export function requestOf(draft: Draft, meetingLink: string | null) {
  const { start, end } = spanOf(draft);
  return {
    title: draft.title.trim(),
    description: draft.notes.trim() || null,
    location: draft.location.trim() || null,
    startAt: start.toISOString(),
    endAt: end.toISOString(),
    allDay: draft.allDay,
    timezone: Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC',
    meetingLink,
  };
}

export const invitationsOf = ({ attendees }: Draft) =>
  attendees.map(({ userId, email, name, contactId }) => ({ userId, email, name, contactId }));
