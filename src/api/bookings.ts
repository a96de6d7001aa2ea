/*
 * Covers both sides of bookings over one REST client: managing services, pages, staff, hours and
 * reminders, and the public side where somebody books. The public calls form a path: read a page
 * by organization and slug, ask for its slots for one service and a range, then post the booking
 * to the page's own address. No function stores anything in between, so the caller carries the ids
 * and the slug from step to step.
 */
import type {
  BookingAppointment,
  BookingPage,
  BookingReminders,
  BookingReport,
  BookingService,
  BookingSlot,
  BookingStaffMember,
  BookingWeek,
  PublicBookingPage,
  StaffAvailability,
} from '@/shared/bookings';
import type {
  BookingAppointmentPatch,
  BookingAvailabilityInput,
  BookingBook,
  BookingPageInput,
  BookingRemindersInput,
  BookingServiceInput,
  BookingStaffInput,
} from '@/shared/requests';

import { goingOnFrom } from './goesOnFrom';
import { ifSet, type RestClient, url } from './rest';

/**
 * Replaces a reply with undefined, so that callers of the remove functions cannot come to depend
 * on its content. A failed delete still rejects, because `then` gets no handler for errors.
 */
const nothing = () => {};

export const bookingOperations = (rest: RestClient) => ({
  bookingsOverview: () => rest.get('/bookings'),
  bookingsServices: () => rest.get<BookingService[]>('/bookings/services'),
  bookingsCreateService: (input: BookingServiceInput) => rest.post<BookingService>('/bookings/services', input),
  bookingsUpdateService: (serviceId: string, input: BookingServiceInput) =>
    rest.patch<BookingService>(url`/bookings/services/${serviceId}`, input),
  bookingsRemoveService: (id: string, seen?: object) => rest.delete(url`/bookings/services/${id}`, seen).then(nothing),
  bookingsPages: () => rest.get<BookingPage[]>('/bookings/pages'),
  bookingsCreatePage: (input: BookingPageInput) => rest.post<BookingPage>('/bookings/pages', input),
  bookingsUpdatePage: (pageId: string, input: BookingPageInput) =>
    rest.patch<BookingPage>(url`/bookings/pages/${pageId}`, input),
  bookingsRemovePage: (id: string, seen?: object) => rest.delete(url`/bookings/pages/${id}`, seen).then(nothing),
  bookingsStaff: () => rest.get<BookingStaffMember[]>('/bookings/staff'),
  bookingsUpdateStaff: (userId: string, input: BookingStaffInput) =>
    rest.put<BookingStaffMember>(url`/bookings/staff/${userId}`, input),
  // Without a user id the query is left out, and the request does not name whose hours are wanted.
  bookingsAvailability: (userId?: string) => rest.get<StaffAvailability>('/bookings/availability', ifSet({ userId })),
  bookingsSaveAvailability: (input: BookingAvailabilityInput) =>
    rest.put<StaffAvailability>('/bookings/availability', input),
  /** Copies this person's hours to everybody, as they have been shown. */
  bookingsCopyAvailability: (shown: StaffAvailability) =>
    rest.post('/bookings/availability/copy', goingOnFrom(shown, { userId: shown.userId })),
  // Either end may be missing: with neither, the tests expect `/bookings/appointments` without a
  // query.
  bookingsWeek: (from?: string, to?: string) => rest.get<BookingWeek>('/bookings/appointments', ifSet({ from, to })),
  bookingsPatchAppointment: (appointmentId: string, input: BookingAppointmentPatch) =>
    rest.patch<BookingAppointment>(url`/bookings/appointments/${appointmentId}`, input),
  bookingsReminders: () => rest.get<BookingReminders>('/bookings/reminders'),
  bookingsSaveReminders: (input: BookingRemindersInput) => rest.put<BookingReminders>('/bookings/reminders', input),
  // The default applies only when the argument is undefined: `bookingsReports()` asks for
  // `?days=30`, and `bookingsReports(7)` for 7.
  bookingsReports: (days = 30) => rest.get<BookingReport>('/bookings/reports', { days }),
  bookingsPublicPage: (orgId: string, slug: string) =>
    rest.get<PublicBookingPage>(url`/bookings/public/${orgId}/${slug}`),
  // Unlike in `bookingsWeek`, both ends of the range are required, and so is the service.
  bookingsSlots: (orgId: string, slug: string, serviceId: string, from: string, to: string) =>
    rest.get<BookingSlot[]>(url`/bookings/public/${orgId}/${slug}/slots`, { serviceId, from, to }),
  bookingsPublicBook: (orgId: string, slug: string, input: BookingBook) =>
    rest.post<{ confirmation: string }>(url`/bookings/public/${orgId}/${slug}`, input),
});
