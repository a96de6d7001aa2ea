import type { CalendarEvent } from '@/shared/calendar';

import { addDays, endOfMonth, startOfDay, startOfMonth } from '../dates';
import { inMonth, startOf } from '../events';
import { formatLongDay } from '../format';

/** A sentence about the free rest of a month, and the day to offer for a new event. */
type FreeStretch = { label: string; date: Date };

/** The rest of a month in which nothing more begins. A month that is over has none. */
export function monthStretch(month: Date, events: CalendarEvent[], now: Date): FreeStretch | null {
  const today = startOfDay(now);
  const notPast = (day: Date) => (day < today ? today : day);
  if (endOfMonth(month) < today) return null;

  const starts = events.filter((event) => inMonth(event, month)).map((event) => startOf(event).getTime());
  if (starts.length === 0) return { label: 'Nothing is booked this month.', date: notPast(startOfMonth(month)) };

  const date = notPast(addDays(startOfDay(new Date(Math.max(...starts))), 1));
  if (date > endOfMonth(month)) return null;
  return { label: `Nothing is booked from ${formatLongDay(date)} to the end of the month.`, date };
}
