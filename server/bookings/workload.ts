/*
 * Measures how full people's working hours are and when they cannot be booked. Everything starts
 * from diaries, which hold a person's zone, hours, appointments and busy times. Spans are in
 * milliseconds, while opening hours and days off are looked up by calendar day, so each span is
 * first cut into days in the zone of the person concerned.
 */
import { type BookingStaffMember, type BookingWeek, memberName } from '@/shared';
import { WEEK } from '@/shared/basics/durations';

import { now } from '../core/clock';
import { type Person, users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { addDays, dayAt, momentOf, weekOf } from '../core/zone';
import { type DiaryOf, diariesOf } from './diaries';
import { openOn, type Span } from './freeTimes';
import { countedAppointments } from './records';

const lengthOf = (spans: Span[]) => spans.reduce((sum, { start, end }) => sum + end - start, 0);

/** The days of a stretch of time, where somebody is. */
function daysOf({ timezone }: DiaryOf, { start, end }: Span) {
  const days = [dayAt(timezone, start)];
  // The end itself is outside the span, hence the millisecond less: from Monday midnight to
  // Tuesday midnight gives Monday alone. Days are compared as text, which works because their
  // order as ISO dates is their order in time.
  for (let day = dayAt(timezone, end - 1); day > (days.at(-1) ?? day); ) days.push(addDays(days.at(-1) ?? day, 1));
  return days;
}

/**
 * Only the start decides. An appointment from Sunday 23:30 to Monday 00:30 belongs wholly to the
 * week that ends between them, so none is counted in two adjoining weeks.
 */
const within =
  ({ start, end }: Span) =>
  (span: Span) =>
    span.start >= start && span.start < end;

/** The booked share of people's hours, in per cent, or null where they have none. */
export function bookedShare(diaries: DiaryOf[], span: Span) {
  const open = diaries.flatMap((diary) => daysOf(diary, span).flatMap((day) => openOn(diary, day)));
  const booked = diaries.flatMap((diary) => diary.booked.filter(within(span)));
  // With 6 hours booked of 40 open ones this gives 15. Appointments outside the open hours count
  // as booked too, so the share could pass 100 without the cap.
  return open.length > 0 ? Math.min(100, Math.round((100 * lengthOf(booked)) / lengthOf(open))) : null;
}

const idsOf = (people: Person[]) => people.map(({ id }) => id);

/** The diaries of those whom guests can book. */
export const staffDiaries = (org: Org, span: Span) =>
  diariesOf(org, idsOf(users(org).all().filter(worksHere)), span).filter(
    ({ bookable, serviceIds }) => bookable && serviceIds.length > 0,
  );

/** When people cannot be booked, day by day: their days off, and what they have in their calendars beside appointments. */
export function blockedTimes(org: Org, diaries: DiaryOf[], span: Span): BookingWeek['blocked'] {
  const among = { eventId: diaries.flatMap(({ busy }) => busy.map(({ eventId }) => eventId)) };
  // Events that belong to counted appointments are left out of the busy times below, or each would
  // also show up as a block.
  const kept = new Set(countedAppointments(org, { among }).map(({ eventId }) => eventId));
  return diaries.flatMap((diary) => {
    const busy = diary.busy.filter(({ eventId }) => !kept.has(eventId));
    return daysOf(diary, span).flatMap((day) => {
      // The next midnight is worked out from the next date and not by adding 24 hours, since a day
      // on which the clocks change is shorter or longer.
      const [midnight, next] = [momentOf(diary.timezone, day, 0), momentOf(diary.timezone, addDays(day, 1), 0)];
      const off = diary.overrides.find(({ date, kind }) => date === day && kind === 'off');
      // A day off blocks the whole day and replaces its busy times. Otherwise each event is cut to
      // the day: one from 22:00 to 02:00 gives two hours on each of two days, and the filter drops
      // it on days it does not touch.
      const parts = off
        ? [{ start: midnight, end: next, label: off.reason || 'Day off' }]
        : busy
            .map(({ start, end }) => ({ start: Math.max(start, midnight), end: Math.min(end, next), label: 'Busy' }))
            .filter(({ start, end }) => start < end);
      return parts.map(({ start, end, label }) => ({
        staffId: diary.userId,
        startAt: new Date(start).toISOString(),
        endAt: new Date(end).toISOString(),
        label,
      }));
    });
  });
}

/** Everybody who works here, with how much of this week is booked. */
export function listStaff(org: Org): BookingStaffMember[] {
  const people = users(org).all().filter(worksHere);
  const time = now().getTime();
  // A week to either side covers the current calendar week whatever today's weekday is. The exact
  // span is set for each person below, as Monday begins at different moments in different zones.
  const week = { start: time - WEEK, end: time + WEEK };
  const diaries = diariesOf(org, idsOf(people), week);
  return people.map((person, index) => {
    const { id: userId, email } = person;
    // This relies on diariesOf giving one diary for each id, in the order of the ids.
    const diary = diaries[index] as DiaryOf;
    const { bookable, title, serviceIds, timezone } = diary;
    const [monday = ''] = weekOf(dayAt(timezone, time));
    const span = { start: momentOf(timezone, monday, 0), end: momentOf(timezone, addDays(monday, 7), 0) };
    const utilisation = bookedShare([diary], span) ?? 0;
    const bookingsThisWeek = diary.booked.filter(within(span)).length;
    return { userId, name: memberName(person), email, title, bookable, serviceIds, utilisation, bookingsThisWeek };
  });
}
