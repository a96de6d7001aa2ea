export const EVENT_STATUSES = ['confirmed', 'tentative', 'cancelled'] as const;
export const EVENT_VISIBILITIES = ['public', 'private'] as const;
export const REMINDER_METHODS = ['notification', 'email'] as const;

export type EventAttendee = {
  /** The person's id, which only members of the organisation have. */
  userId: string | null;
  email: string;
  name: string | null;
  /** The answer: "accepted", "tentative", "declined", or the server's word for somebody who has not answered. */
  rsvp: string;
  organizer: boolean;
  /** The contact from which the person was invited. */
  contactId: string | null;
};

export type CalendarEvent = {
  id: string;
  title: string;
  description: string | null;
  location: string | null;
  startAt: string;
  /** The end. It is not after the start when the event has no real one. */
  endAt: string;
  allDay: boolean;
  timezone: string;
  status: (typeof EVENT_STATUSES)[number];
  visibility: (typeof EVENT_VISIBILITIES)[number];
  organizerId: string;
  organizerName: string;
  attendees: EventAttendee[];
  meetingLink: string | null;
  color: string | null;
  /** The reminders, in minutes before the start. */
  reminders: { method: (typeof REMINDER_METHODS)[number]; minutes: number }[];
  /** Whether somebody from outside has booked it. Its notes are in no letter. */
  isBooked?: boolean;
};

/** Somebody who can be invited. */
export type AttendeeCandidate = {
  userId: string | null;
  email: string;
  name: string | null;
  contactId: string | null;
  source: 'directory' | 'contact';
};

/** A colleague's calendar that a person has beside their own. */
export type CalendarSubscription = {
  id: string;
  targetUserId: string;
  targetName: string;
  color: string | null;
  visible: boolean;
};
