/*
 * Connects the paths under /bookings to the functions that do the work. Routes on the first set of
 * doors get the organisation and the member from their context; the public ones get the store and
 * find the organisation through the page named in the path. Where a schema stands before the
 * handler, the handler works with the query or body that the schema describes. Handlers hold
 * little logic of their own: default weeks, one permission check, and what guests get back.
 */
import { z } from 'zod';

import {
  bookingAppointmentPatchSchema,
  bookingAvailabilityInputSchema,
  bookingBookSchema,
  bookingCopySchema,
  bookingPageInputSchema,
  bookingRemindersInputSchema,
  bookingServiceInputSchema,
  bookingStaffInputSchema,
} from '@/shared';
import { isDate } from '@/shared/basics/days';
import { dateTime, isoDay, queryNumber, text } from '@/shared/fields.rules';

import { now } from '../core/clock';
import type { MemberDoors, VisitorDoors } from '../core/doors';
import { checkPermission } from '../core/permissions';
import { addDays, weekOf } from '../core/zone';
import { changeAppointment, listWeek } from './appointments';
import { copyAvailability, saveAvailability, setAvailability, showAvailability } from './availability';
import { bookAsGuest } from './booking';
import {
  asGuestsSee,
  countVisit,
  createPage,
  listPages,
  openPage,
  removePage,
  serviceOn,
  updatePage,
} from './bookingPages';
import { services } from './records';
import { listReminders, saveReminders } from './reminders';
import { report } from './report';
import { createService, removeService, updateService } from './services';
import { assignmentOf, freeSlots } from './slots';
import { listStaff } from './workload';

const staffQuery = z.object({ userId: text(1).optional() });
const weekQuery = z.object({ from: dateTime().optional(), to: dateTime().optional() });
/**
 * Without a number of days the report covers 30, the same stretch as the one at /bookings.
 */
const reportQuery = z.object({ days: queryNumber(1, 366).default(30) });
/**
 * The form of a date is not enough here: the value must also pass isDate, or the request fails
 * with this message.
 */
const day = () => isoDay().refine(isDate, 'There is no such day');
const slotQuery = z.object({ serviceId: text(1), from: day(), to: day() });

export function bookingRoutes(on: MemberDoors, open: VisitorDoors) {
  on.get('/bookings', ({ org }) => report(org, 30));
  on.get('/bookings/reports', reportQuery, ({ org, query }) => report(org, query.days));

  on.get('/bookings/services', ({ org }) => services(org).all());
  on.post('/bookings/services', bookingServiceInputSchema, ({ org, user, body }) => createService(org, user, body));
  on.patch('/bookings/services/:id', bookingServiceInputSchema, ({ org, user, params, body }) =>
    updateService(org, user, params.id, body),
  );
  // The step goes along because removeService compares it with the service as it stands before
  // removing anything.
  on.delete('/bookings/services/:id', ({ org, params, step }) => removeService(org, params.id, step));

  on.get('/bookings/pages', ({ org }) => listPages(org));
  on.post('/bookings/pages', bookingPageInputSchema, ({ store, org, body }) => createPage(store, org, body));
  on.patch('/bookings/pages/:id', bookingPageInputSchema, ({ store, org, params, body }) =>
    updatePage(store, org, params.id, body),
  );
  on.delete('/bookings/pages/:id', ({ org, params, step }) => removePage(org, params.id, step));

  on.get('/bookings/staff', ({ org }) => listStaff(org));
  on.put('/bookings/staff/:id', bookingStaffInputSchema, ({ org, params, body }) => {
    setAvailability(org, params.id, body);
    // The list is built anew after the change, so the answer carries the new settings together
    // with this week's figures. It is null if the id belongs to nobody in that list.
    return listStaff(org).find(({ userId }) => userId === params.id) ?? null;
  });
  on.get('/bookings/availability', staffQuery, ({ org, user, query }) => showAvailability(org, user, query.userId));
  on.put('/bookings/availability', bookingAvailabilityInputSchema, ({ org, user, body }) =>
    saveAvailability(org, user, body),
  );
  on.post('/bookings/availability/copy', bookingCopySchema, ({ org, user, body }) => copyAvailability(org, user, body));

  on.get('/bookings/appointments', weekQuery, ({ org, query }) => {
    // The default week runs from Monday to Monday in UTC. On Wednesday 2026-01-07 it is
    // 2026-01-05T00:00Z to 2026-01-12T00:00Z. Each end falls back on its own, so a query with only
    // a start still ends with the current week.
    const [monday = ''] = weekOf(now().toISOString().slice(0, 10));
    const { from = `${monday}T00:00Z`, to = `${addDays(monday, 7)}T00:00Z` } = query;
    return listWeek(org, from, to);
  });
  on.patch('/bookings/appointments/:id', bookingAppointmentPatchSchema, ({ org, user, params, body }) =>
    changeAppointment(org, user, params.id, body),
  );

  on.get('/bookings/reminders', ({ org }) => listReminders(org));
  on.put('/bookings/reminders', bookingRemindersInputSchema, ({ org, user, body }) => {
    // This has to come before the saving, so that a refusal leaves the reminders as they were.
    checkPermission(org, user, 'mail.outside'); // Guests read the words of the page.
    return saveReminders(org, body);
  });

  // In the app, colleagues look at the page as guests see it. That is no visit, unless they book for somebody.
  open.get('/bookings/public/:orgId/:slug', ({ store, params }) =>
    asGuestsSee(openPage(store, params.slug, params.orgId)),
  );
  open.get('/bookings/public/:orgId/:slug/slots', slotQuery, ({ store, params, query }) => {
    const page = openPage(store, params.slug, params.orgId);
    const service = serviceOn(page, query.serviceId);
    // No chosen person is passed on. With a specific assignment each free person therefore gives a
    // slot of their own, and with round robin the least booked one is offered.
    const slots = freeSlots(page.org, { ...query, service, assignment: assignmentOf(page.page, service) });
    // Guests get one staffId and the names to show, but not the list of everybody who would serve.
    return slots.map(({ staffIds, ...slot }) => slot);
  });
  open.post('/bookings/public/:orgId/:slug', bookingBookSchema, ({ store, params, body, ...sender }) => {
    const page = openPage(store, params.slug, params.orgId);
    const { confirmation } = bookAsGuest(page, body, sender);
    // The visit is counted after the booking, so an attempt that throws adds none.
    countVisit(page);
    return { confirmation };
  });
}
