import type { output } from 'zod';

import type { bookingAvailabilityInputSchema, bookingCopySchema, SessionUser, StaffAvailability } from '@/shared';
import { isDate } from '@/shared/basics/days';

import { organizationOf } from '../admin/organization';
import { now } from '../core/clock';
import { checkSeen, onNewest, sentIn } from '../core/newest';
import { needPerson } from '../core/people';
import { refuse } from '../core/refusals';
import { users, worksHere } from '../core/session';
import type { Org } from '../core/store';
import { dayAt, isZone, minutesOf, weekOf } from '../core/zone';
import { services } from './records';
import { setServicesOf } from './services';

/** What somebody has set for themselves or others; the services stand with the services. */
type Settings = Omit<StaffAvailability, 'userId' | 'serviceIds' | 'timezone'> & {
  id: string;
  /** The person's own time zone, where it is not the organisation's. */
  ownZone?: string;
  /** The organisation's zone used to be kept here: in one that had not yet named its country, UTC. */
  timezone?: string;
};
const settings = (org: Org) => org.records<Settings>('booking-staff');

/** Whose hours somebody has had on the screen last, for older apps that do not say whose they copy. */
const lastShown = (org: Org) => org.records<{ id: string; userId: string }>('booking-hours-shown');

const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6];
const isWorkday = (weekday: number) => weekday > 0 && weekday < 6;
const OFFICE_HOURS = WEEKDAYS.map((weekday) => ({
  weekday,
  ranges: isWorkday(weekday) ? [{ start: '09:00', end: '17:00' }] : [],
}));

const USUAL: Omit<Settings, 'id'> = {
  bookable: true,
  title: '',
  weekly: OFFICE_HOURS,
  bufferMin: 15,
  minNoticeMin: 240,
  windowDays: 45,
  dailyLimit: 8,
  respectCalendar: true,
  overrides: [],
};

const needStaff = (org: Org, userId: string) => needPerson(org, userId, worksHere);

/** Somebody's hours. Single days are forgotten with their week, so that they make room for others. */
export function availabilityOf(org: Org, userId: string): StaffAvailability {
  const stored = { id: userId, ...USUAL, ...settings(org).find(userId) };
  const { id: _, ownZone, timezone: kept, overrides, ...about } = stored;
  const timezone = ownZone ?? (kept && kept !== 'UTC' ? kept : organizationOf(org).timezone);
  const [monday = ''] = weekOf(dayAt(timezone, now().getTime()));
  const rangesOf = (day: number) => about.weekly.filter(({ weekday }) => weekday === day).flatMap((one) => one.ranges);
  const serviceIds = services(org)
    .all()
    .filter(({ staffIds }) => staffIds.includes(userId))
    .map(({ id }) => id);
  return {
    ...about,
    timezone,
    overrides: overrides.filter(({ date }) => date >= monday && isDate(date)), // Older versions took days that no calendar has.
    weekly: WEEKDAYS.map((weekday) => ({ weekday, ranges: rangesOf(weekday) })),
    userId,
    serviceIds,
  };
}

function checkTimes({ timezone, weekly = [], overrides = [] }: Partial<StaffAvailability>) {
  if (timezone !== undefined && !isZone(timezone)) refuse(400, 'Write the time zone like Europe/London.');
  const times = [...weekly.flatMap(({ ranges }) => ranges), ...overrides].flatMap(({ start, end }) => [start, end]);
  const wrong = times.find((time) => time !== null && Number.isNaN(minutesOf(time)));
  if (wrong) refuse(400, `No clock shows ${wrong}.`);
}

/** Changes what is named and keeps the rest. Hours follow the organisation's zone until somebody chooses another. */
export function setAvailability(org: Org, userId: string, input: Partial<StaffAvailability>): StaffAvailability {
  const newest = availabilityOf(org, needStaff(org, userId).id);
  const changes = onNewest(newest, input);
  checkTimes(changes);
  const { userId: id, serviceIds, ...before } = newest;
  const named = Object.entries(changes).filter(([name, value]) => name in before && value !== undefined);
  const { timezone, ...after } = { ...before, ...Object.fromEntries(named) };
  settings(org).put({ ...after, id, ...(timezone !== organizationOf(org).timezone && { ownZone: timezone }) });
  if (changes.serviceIds) setServicesOf(org, id, changes.serviceIds);
  return availabilityOf(org, id);
}

export function showAvailability(org: Org, { id }: SessionUser, userId = id) {
  lastShown(org).put({ id, userId: needStaff(org, userId).id });
  return availabilityOf(org, userId);
}

export function saveAvailability(org: Org, { id }: SessionUser, input: output<typeof bookingAvailabilityInputSchema>) {
  return setAvailability(org, sentIn(input).userId ?? id, input);
}

/** Gives everybody somebody's hours and limits, and leaves them all else. */
export function copyAvailability(org: Org, { id }: SessionUser, step: output<typeof bookingCopySchema>) {
  const { userId = lastShown(org).find(id)?.userId ?? id } = step;
  const { weekly, bufferMin, minNoticeMin, windowDays, dailyLimit } = availabilityOf(org, needStaff(org, userId).id);
  const copied = { weekly, bufferMin, minNoticeMin, windowDays, dailyLimit };
  checkSeen(copied, step);
  for (const person of users(org).all().filter(worksHere)) setAvailability(org, person.id, copied);
}
