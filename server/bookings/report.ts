/*
 * Turns an organisation's appointments into totals, rates and breakdowns. One list holds those
 * created since the starting moment, another those that began between that moment and now, so a
 * booking made yesterday for next month counts in the totals but not in the no-show rate.
 */
import type { BookingReport } from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { organizationOf } from '../admin/organization';
import { instant, now } from '../core/clock';
import type { Org } from '../core/store';
import { dayAt, weekdayOf } from '../core/zone';
import { viewsSince } from './bookingPages';
import { countedAppointments, deposits, isOn } from './records';
import { limitsNote } from './reminders';

const WEEKDAYS = ['Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat', 'Sun'];

/**
 * Null means there was nothing to measure against, which is not the same as 0 per cent. The cap
 * matters where the part outgrows the whole: 5 appointments on 4 views would make 125, and give
 * 100.
 */
const percent = (part: number, whole: number) => (whole > 0 ? Math.min(100, Math.round((100 * part) / whole)) : null);

/** What guests have booked in the last days. What was cancelled counts only as a visit that ended in a booking. */
export function report(org: Org, days: number): BookingReport {
  const today = now().toISOString();
  const from = instant(today, -days * DAY);
  const made = countedAppointments(org, { by: 'createdAt', from });
  const booked = made.filter(isOn);
  const over = countedAppointments(org, { by: 'startAt', from, below: today }).filter(isOn);
  const { currency, depositsCents } = deposits(booked);

  const { timezone } = organizationOf(org);
  // The shift fits the order of WEEKDAYS: a 1 becomes 0, which is Mon, and a 0 becomes 6, which is
  // Sun.
  const weekdays = booked.map(({ startAt }) => (weekdayOf(dayAt(timezone, Date.parse(startAt))) + 6) % 7);
  const names = [...new Set(booked.map(({ serviceName }) => serviceName))];
  return {
    bookings: booked.length,
    completion: percent(made.length, viewsSince(org, from.slice(0, 10))),
    noShowRate: percent(over.filter(({ status }) => status === 'no_show').length, over.length),
    depositsCents,
    currency,
    limitsNote: limitsNote(org),
    byWeekday: WEEKDAYS.map((label, day) => ({ label, count: weekdays.filter((one) => one === day).length })),
    revenue: names.map((service) => {
      const its = booked.filter(({ serviceName }) => serviceName === service);
      // A deposit in another currency than the report's adds 0 here, though its booking still
      // counts.
      return {
        service,
        bookings: its.length,
        leads: its.filter(({ isLead }) => isLead).length,
        depositsCents: its.reduce((sum, one) => sum + (one.currency === currency ? one.depositCents : 0), 0),
      };
    }),
  };
}
