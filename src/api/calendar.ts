/*
 * Turns calendar work into requests on a given REST client: finding attendees, handling events and
 * answers to them, and managing subscriptions to other calendars. Optional filters pass through
 * `ifSet`, while values that must go out even when false or empty stay outside it.
 */
import type { AttendeeCandidate, CalendarEvent, CalendarSubscription } from '@/shared/calendar';
import type {
  CreateEvent,
  EventCriteria,
  Rsvp,
  SubscribeCalendar,
  UpdateEvent,
  UpdateSubscription,
} from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

export const calendarOperations = (rest: RestClient) => ({
  // A limit of 0 is dropped, not sent: the tests expect `searchCalendarAttendees('nora', 0)` to
  // ask for `?q=nora` alone.
  searchCalendarAttendees: (q: string, limit = 12) =>
    rest.get<AttendeeCandidate[]>('/calendar/attendees/search', { q, ...ifSet({ limit }) }),
  // `includeSubscribed` stays outside `ifSet` because false is an answer of its own and has to
  // arrive as `includeSubscribed=false`.
  listCalendarEvents: ({ from, to, userId, q, includeSubscribed }: EventCriteria = {}) =>
    rest.get<{ events: CalendarEvent[] }>('/calendar/events', { ...ifSet({ from, to, userId, q }), includeSubscribed }),
  getCalendarEvent: (id: string) => rest.get<CalendarEvent>(url`/calendar/events/${id}`),
  createCalendarEvent: (input: CreateEvent) => rest.post<CalendarEvent>('/calendar/events', input),
  updateCalendarEvent: (id: string, input: UpdateEvent) =>
    rest.patch<CalendarEvent>(url`/calendar/events/${id}`, input),
  deleteCalendarEvent: (id: string, seen?: object) => rest.delete<void>(url`/calendar/events/${id}`, seen),
  rsvpCalendarEvent: (id: string, input: Rsvp) => rest.post<CalendarEvent>(url`/calendar/events/${id}/rsvp`, input),
  listCalendarSubscriptions: () => rest.get<CalendarSubscription[]>('/calendar/subscriptions'),
  subscribeCalendar: (input: SubscribeCalendar) => rest.post<CalendarSubscription>('/calendar/subscriptions', input),
  updateCalendarSubscription: (id: string, input: UpdateSubscription) =>
    rest.patch<CalendarSubscription>(url`/calendar/subscriptions/${id}`, input),
  unsubscribeCalendar: (id: string) => rest.delete<void>(url`/calendar/subscriptions/${id}`),
});
