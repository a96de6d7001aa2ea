import type { CalendarEvent } from '@/shared';

import { clockAt, knownZone } from './zone';

const DAY = { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' } as const;

/** "Monday, 4 January 2027, 10:00 – 10:30 · Europe/Berlin": how letters and guests' pages write a time, where it is so. */
export function when({
  startAt,
  endAt,
  allDay,
  timezone,
}: Pick<CalendarEvent, 'startAt' | 'endAt' | 'allDay' | 'timezone'>) {
  const timeZone = knownZone(timezone);
  const dayOf = (time: string) => new Date(time).toLocaleDateString('en-GB', { ...DAY, timeZone });
  const clockOf = (time: string) => clockAt(timeZone, Date.parse(time));
  const [first, last] = [dayOf(startAt), dayOf(endAt)];
  if (allDay) return first === last ? first : `${first} – ${last}`;
  const until = first === last ? clockOf(endAt) : `${last}, ${clockOf(endAt)}`;
  return `${first}, ${clockOf(startAt)}${startAt === endAt ? '' : ` – ${until}`} · ${timeZone}`;
}

/** A moment in words, as `when` has it. */
export const whenAt = (time: string, timezone: string) => when({ startAt: time, endAt: time, allDay: false, timezone });
