import { z } from 'zod';

import { isDate } from './basics/days';
import {
  BOOKING_APPOINTMENT_STATUSES,
  BOOKING_ASSIGNMENTS,
  BOOKING_LOCATION_KINDS,
  BOOKING_PAGE_STATUSES,
  BOOKING_PAY_METHODS,
  BOOKING_QUESTION_KINDS,
  BOOKING_REMINDER_KINDS,
} from './bookings';
import {
  clockTime,
  dateTime,
  endBeforeStart,
  ids,
  isoDay,
  text,
  trimmed,
  trimmedEmail,
  uuid,
  visitorName,
} from './fields.rules';

const cents = () => z.int().min(0).max(100_000_000).default(0);

/** Somebody's role and services, which stay as they are where a request does not name them. */
const staffFields = { title: trimmed(0, 80).optional(), serviceIds: ids(0, 40).optional() };

const inOrder = ({ start, end }: { start: string | null; end: string | null }) => !start || !end || start <= end;

const questionSchema = z.object({
  key: trimmed(1, 40),
  label: trimmed(1, 160),
  required: z.boolean(),
  kind: z.enum(BOOKING_QUESTION_KINDS),
  options: z.array(trimmed(1, 80)).max(12).default([]),
});

export const bookingServiceInputSchema = z.object({
  name: trimmed(1, 120),
  description: trimmed(0, 2000).default(''),
  durationMin: z.int().min(15).max(480),
  bufferMin: z.int().min(0).max(180).default(0),
  priceCents: cents(),
  depositCents: cents(),
  currency: trimmed(3, 3).default('USD'),
  locationKind: z.enum(BOOKING_LOCATION_KINDS),
  locationLabel: trimmed(0, 200).default(''),
  color: trimmed(0, 20).default(''),
  staffIds: z.array(uuid()).max(50).default([]),
  assignment: z.enum(BOOKING_ASSIGNMENTS).default('specific'),
  cancelPolicy: trimmed(0, 500).default(''),
  questions: z.array(questionSchema).max(12).default([]),
  active: z.boolean().default(true),
});
export type BookingServiceInput = z.input<typeof bookingServiceInputSchema>;

export const bookingPageInputSchema = z.object({
  name: trimmed(1, 120),
  slug: trimmed(0, 60).optional(),
  description: trimmed(0, 2000).default(''),
  status: z.enum(BOOKING_PAGE_STATUSES).default('draft'),
  serviceIds: ids(0, 20).default([]),
  assignment: z.enum(BOOKING_ASSIGNMENTS).default('specific'),
});
export type BookingPageInput = z.input<typeof bookingPageInputSchema>;

const weekdaySchema = z.object({
  weekday: z.int().min(0).max(6),
  ranges: z.array(z.object({ start: clockTime(), end: clockTime() }).refine(inOrder, endBeforeStart('end'))).max(3),
});

const overrideSchema = z
  .object({
    date: isoDay().refine(isDate, 'No calendar has this day'),
    kind: z.enum(['off', 'hours']),
    start: clockTime().nullable().default(null),
    end: clockTime().nullable().default(null),
    reason: trimmed(0, 160).default(''),
  })
  .refine(inOrder, endBeforeStart('end'));

const MOST_OVERRIDES = 60;
export const bookingAvailabilityInputSchema = z
  .object({
    userId: uuid().optional(),
    bookable: z.boolean(),
    ...staffFields,
    timezone: trimmed(1, 64).default('UTC'),
    weekly: z.array(weekdaySchema).max(7),
    bufferMin: z.int().min(0).max(180).default(15),
    minNoticeMin: z.int().min(0).max(10_080).default(240),
    windowDays: z.int().min(1).max(180).default(45),
    dailyLimit: z.int().min(1).max(48).default(8),
    respectCalendar: z.boolean().default(true),
    overrides: z.array(overrideSchema).max(1000).default([]),
  })
  // The rule is about the whole record, so that people read the sentence without the name of a field.
  .refine(
    ({ overrides }) => overrides.length <= MOST_OVERRIDES,
    `There is room for ${MOST_OVERRIDES} days off. Those that are over make room by themselves.`,
  );
export type BookingAvailabilityInput = z.input<typeof bookingAvailabilityInputSchema>;

/** Older apps do not say whose hours they show. */
export const bookingCopySchema = z.object({ userId: uuid().optional() });

export const bookingStaffInputSchema = z.object({ bookable: z.boolean(), ...staffFields });
export type BookingStaffInput = z.input<typeof bookingStaffInputSchema>;

export const bookingBookSchema = z.object({
  serviceId: text(1),
  startAt: dateTime(),
  timezone: trimmed(1, 64).default('UTC'),
  guestName: visitorName(1, 120),
  guestEmail: trimmedEmail(200),
  guestPhone: trimmed(0, 40).nullish(),
  intake: z
    .array(z.object({ key: trimmed(1, 40), value: trimmed(0, 500) }))
    .max(12)
    .default([]),
  payMethod: z.enum(BOOKING_PAY_METHODS).nullish(),
  staffId: uuid().optional(),
  /** A honeypot: people never see this field, so only a machine fills it. */
  companyWebsite: text(0, 200).default(''),
});
export type BookingBook = z.input<typeof bookingBookSchema>;

export const bookingAppointmentPatchSchema = z.object({
  status: z.enum(BOOKING_APPOINTMENT_STATUSES).optional(),
  startAt: dateTime().optional(),
});
export type BookingAppointmentPatch = z.input<typeof bookingAppointmentPatchSchema>;

/** What guests do with their own booking. */
export const bookingManageSchema = z.discriminatedUnion('action', [
  z.object({ action: z.literal('cancel'), startAt: dateTime().optional() }),
  z.object({ action: z.literal('reschedule'), startAt: dateTime() }),
]);

const reminderStepSchema = z.object({
  id: trimmed(1, 40),
  kind: z.enum(BOOKING_REMINDER_KINDS),
  offsetMin: z.int().min(-43_200).max(43_200),
  channel: z.enum(['email', 'sms']),
  enabled: z.boolean(),
  onlyPastNoShow: z.boolean().default(false),
  subject: trimmed(0, 160).default(''),
  body: trimmed(0, 2000).default(''),
});

export const bookingRemindersInputSchema = z.object({ steps: z.array(reminderStepSchema).max(8) });
export type BookingRemindersInput = z.input<typeof bookingRemindersInputSchema>;
