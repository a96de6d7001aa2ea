import { dayIn } from '@/shared/basics/days';
import type { CalendarEvent } from '@/shared/calendar';

import { endOfDay, startOfDay, startOfMonth } from './dates';

export type EventTone = 'past' | 'today' | 'upcoming';

/** When something happens, be it an event or one that is still being written. */
export type Span = Pick<CalendarEvent, 'startAt' | 'endAt' | 'allDay' | 'timezone'>;

// A whole day belongs to the calendar of the zone in which it was planned: everybody sees it on that day.
export const startOf = ({ startAt, allDay, timezone }: Span) => (allDay ? dayIn(timezone, startAt) : new Date(startAt));
export const endOf = ({ endAt, allDay, timezone }: Span) =>
  allDay ? endOfDay(dayIn(timezone, endAt)) : new Date(endAt);

export const hasRealEnd = (event: Span) => Boolean(event.endAt) && endOf(event) > startOf(event);

/** The order by starts, as they show on the days. */
const byStart = (a: Span, b: Span) => startOf(a).getTime() - startOf(b).getTime();

/** The order by starts, and for one moment by ids. */
export const byStartAndId = (a: CalendarEvent, b: CalendarEvent) => byStart(a, b) || (a.id < b.id ? -1 : 1);

/**
 * The events that touch a stretch of time, in the order of their starts. One that ends as it begins, such as at
 * midnight, does not.
 */
export const eventsBetween = (events: CalendarEvent[], first: Date, last: Date) =>
  events.filter((event) => startOf(event) <= last && (startOf(event) >= first || endOf(event) > first)).sort(byStart);

/** Whether something that began before a stretch of time goes on in its hours, where nothing shows it. */
export const goesOnInto = (events: CalendarEvent[], { from, to }: { from: string; to: string }) =>
  eventsBetween(events, new Date(from), new Date(to)).some((event) => !event.allDay && startOf(event) < new Date(from));

/** The events that touch a day, in the order of their starts. */
export const eventsOnDay = (events: CalendarEvent[], day: Date) =>
  eventsBetween(events, startOfDay(day), endOfDay(day));

export const inMonth = (event: CalendarEvent, date: Date) =>
  startOfMonth(startOf(event)).getTime() === startOfMonth(date).getTime();

export function toneOf(event: CalendarEvent, now: Date): EventTone {
  const [day, today] = [startOfDay(startOf(event)), startOfDay(now)];
  if (day < today) return 'past';
  return day > today ? 'upcoming' : 'today';
}

/** The next two events that have not begun, except the one that is already shown. */
export const comingUp = (events: CalendarEvent[], now: Date, skipId?: string) =>
  events
    .filter((event) => startOf(event) >= now && event.id !== skipId)
    .sort(byStartAndId)
    .slice(0, 2);
