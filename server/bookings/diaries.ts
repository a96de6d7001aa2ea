import type { StaffAvailability } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { busyEvents } from '../calendar/events';
import type { Org } from '../core/store';
import { dayAt, knownZone, momentOf } from '../core/zone';
import { availabilityOf } from './availability';
import type { Diary, Span } from './freeTimes';
import { countedAppointments, isOn } from './records';

type Busy = Span & { eventId: string };

/** The stretch of time that an event takes. Whole days are those of the person's time zone. */
function spanOf(
  zone: string,
  { id: eventId, startAt, endAt, allDay, timezone }: ReturnType<typeof busyEvents>[number]['event'],
): Busy {
  const [start, end] = [Date.parse(startAt), Date.parse(endAt)];
  if (!allDay) return { eventId, start, end };
  const itsZone = knownZone(timezone);
  const [first, last] = [dayAt(itsZone, start), dayAt(itsZone, end - 1)];
  return { eventId, start: momentOf(zone, first, 0), end: momentOf(zone, last, 24 * 60) };
}

export type DiaryOf = StaffAvailability & Pick<Diary, 'booked'> & { busy: Busy[] };

/** What decides when people can be booked in a stretch of time. Calendars and appointments are read once for all of them. */
export function diariesOf(org: Org, userIds: string[], { start, end }: Span): DiaryOf[] {
  const from = new Date(start - DAY).toISOString();
  const to = new Date(end + DAY).toISOString();
  const events = busyEvents(org, from, to);
  const booked = countedAppointments(org, { by: 'endAt', from })
    .filter((appointment) => isOn(appointment) && appointment.startAt < to)
    .map(({ staffIds, startAt, endAt, bufferMin }) => ({
      staffIds,
      span: { start: Date.parse(startAt), end: Date.parse(endAt), bufferMin },
    }));
  return userIds.map((userId) => {
    const about = availabilityOf(org, userId);
    const mine = about.respectCalendar ? events.filter((one) => one.userIds.includes(userId)) : [];
    return {
      ...about,
      busy: mine.map(({ event }) => spanOf(about.timezone, event)),
      booked: booked.filter(({ staffIds }) => staffIds.includes(userId)).map(({ span }) => span),
    };
  });
}
