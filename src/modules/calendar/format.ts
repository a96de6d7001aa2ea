import { formatDate } from '@/shared/basics/days';
import type { CalendarEvent } from '@/shared/calendar';

import { sameDay } from './dates';
import { type EventTone, endOf, hasRealEnd, startOf } from './events';

export const formatClock = (time: Date) => formatDate(time, { hour: 'numeric', minute: '2-digit' });

export const formatWeekday = (date: Date) => formatDate(date, { weekday: 'short' });
export const formatShortDay = (date: Date) => formatDate(date, { day: 'numeric', month: 'short' });
export const formatLongDay = (date: Date) => formatDate(date, { day: 'numeric', month: 'long' });
export const formatLongWeekday = (date: Date) => formatDate(date, { weekday: 'long' });
export const formatFullDay = (date: Date) => formatDate(date, { weekday: 'long', day: 'numeric', month: 'long' });

export const formatDayHeading = (date: Date) => `${formatWeekday(date)} ${formatShortDay(date)}`;
export const formatMonthHeader = (date: Date) => formatDate(date, { month: 'long', year: 'numeric' });
export const formatMonthName = (date: Date) => formatDate(date, { month: 'long' });

export function formatRangeTitle(first: Date, last: Date) {
  const withYear = (date: Date) => formatDate(date, { day: 'numeric', month: 'short', year: 'numeric' });
  const start = first.getFullYear() === last.getFullYear() ? formatShortDay(first) : withYear(first);
  return `${start} – ${withYear(last)}`;
}

const formatClocks = (event: CalendarEvent) => `${formatClock(startOf(event))} – ${formatClock(endOf(event))}`;

export const formatTimeRange = (event: CalendarEvent) => (event.allDay ? 'All day' : formatClocks(event));

export function formatWhen(event: CalendarEvent, now: Date) {
  const start = startOf(event);
  const today = sameDay(start, now) ? 'Today, ' : '';
  const time = event.allDay || hasRealEnd(event) ? formatTimeRange(event) : formatClock(start);
  return `${today}${formatDayHeading(start)} · ${time}`;
}

const minutesBetween = (start: Date, end: Date) => Math.max(0, Math.round((end.getTime() - start.getTime()) / 60_000));

/** How long an event takes, in short. */
export function formatDuration(start: Date, end: Date) {
  const minutes = minutesBetween(start, end);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (hours === 0) return `${rest} min`;
  return rest > 0 ? `${hours} h ${rest} min` : `${hours} h`;
}

/** How long an event takes, in a sentence. */
export function durationPhrase(start: Date, end: Date) {
  const minutes = minutesBetween(start, end);
  if (minutes === 0) return 'Shown in your own time zone';
  let duration = formatDuration(start, end);
  if (minutes < 60) duration = `${minutes} minutes`;
  if (minutes % 60 === 0) duration = minutes === 60 ? '1 hour' : `${minutes / 60} hours`;
  return `${duration} · shown in your own time zone`;
}

/** The days that an event takes. */
export const allDayPhrase = (first: Date, last: Date) =>
  sameDay(first, last)
    ? `All day on ${formatFullDay(first)}`
    : `All day from ${formatFullDay(first)} to ${formatFullDay(last)}`;

/** The hours beside a time grid read the same in every language. */
export const hourLabel = (hour: number) => `${hour % 12 || 12} ${hour % 24 < 12 ? 'AM' : 'PM'}`;

const KICKERS: Record<EventTone, string> = { past: 'Past event', today: 'Today', upcoming: 'Upcoming' };
export const kickerFor = (tone: EventTone) => KICKERS[tone];

export function initials(name: string) {
  const words = name.trim().split(/\s+/).filter(Boolean);
  const [first = '?'] = words;
  const letters = words.length > 1 ? [first, words.at(-1)].map((word) => [...(word ?? '')][0]) : [...first].slice(0, 2);
  return letters.join('').toUpperCase();
}
