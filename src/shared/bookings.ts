import { formatAmount } from './basics/currencies';
import { dayText } from './basics/days';

export const BOOKING_LOCATION_KINDS = ['showroom', 'meet', 'onsite', 'phone'] as const;
export const BOOKING_ASSIGNMENTS = ['specific', 'round_robin', 'collective'] as const;
export const BOOKING_PAGE_STATUSES = ['draft', 'live'] as const;
export const BOOKING_APPOINTMENT_STATUSES = ['confirmed', 'completed', 'no_show', 'cancelled'] as const;
export const BOOKING_PAY_METHODS = ['upi', 'card', 'netbanking'] as const;
export const BOOKING_QUESTION_KINDS = ['text', 'choice'] as const;
export const BOOKING_REMINDER_KINDS = ['confirmation', 'reminder', 'followup', 'review'] as const;

/** Where an appointment can take place, unless its service says it better. */
export const LOCATION_OPTIONS: { id: BookingService['locationKind']; label: string }[] = [
  { id: 'showroom', label: 'Showroom' },
  { id: 'meet', label: 'Meet' },
  { id: 'onsite', label: 'Customer site' },
  { id: 'phone', label: 'Phone' },
];

/** How a guest would like to pay a deposit. */
export const PAY_METHOD_OPTIONS: { id: (typeof BOOKING_PAY_METHODS)[number]; label: string }[] = [
  { id: 'upi', label: 'UPI' },
  { id: 'card', label: 'Card' },
  { id: 'netbanking', label: 'Net banking' },
];

export const BOOKING_LIMITS_NOTE =
  'A deposit is recorded on the appointment. Marketplace does not charge a card from this screen. SMS reminders are saved and are not sent. Email confirmation is sent when someone books, and later email reminders send on a schedule. Phone booking stays off.';

export type BookingQuestion = {
  /** The key under which answers are sent. */
  key: string;
  label: string;
  required: boolean;
  kind: (typeof BOOKING_QUESTION_KINDS)[number];
  options: string[];
};

/** What an organisation lets people book. Amounts are in cents of its currency. */
export type BookingService = {
  id: string;
  name: string;
  description: string;
  durationMin: number;
  bufferMin: number;
  priceCents: number;
  depositCents: number;
  currency: string;
  locationKind: (typeof BOOKING_LOCATION_KINDS)[number];
  locationLabel: string;
  color: string;
  staffIds: string[];
  assignment: (typeof BOOKING_ASSIGNMENTS)[number];
  cancelPolicy: string;
  questions: BookingQuestion[];
  active: boolean;
};

export type BookingStaffMember = {
  userId: string;
  name: string;
  email: string;
  title: string;
  bookable: boolean;
  serviceIds: string[];
  /** The booked share of this week's hours, in per cent. */
  utilisation: number;
  bookingsThisWeek: number;
};

/** When a person can be booked. Clock times such as "09:00" hold in the person's time zone. */
export type StaffAvailability = {
  userId: string;
  bookable: boolean;
  /** The hours of each weekday, from 0 for Sunday. */
  weekly: { weekday: number; ranges: { start: string; end: string }[] }[];
  bufferMin: number;
  minNoticeMin: number;
  windowDays: number;
  dailyLimit: number;
  timezone: string;
  respectCalendar: boolean;
  overrides: { date: string; kind: 'off' | 'hours'; start: string | null; end: string | null; reason: string }[];
  title: string;
  serviceIds: string[];
};

export type BookingAppointment = {
  id: string;
  serviceName: string;
  startAt: string;
  endAt: string;
  guestName: string;
  guestEmail: string;
  staffId: string;
  staffName: string;
  locationLabel: string;
  status: (typeof BOOKING_APPOINTMENT_STATUSES)[number];
  color: string;
  /** The state of the deposit: "recorded" when there is one. */
  depositStatus: string;
  depositCents: number;
  currency: string;
  intake: { key: string; label: string; value: string }[];
};

export type BookingWeek = {
  appointments: BookingAppointment[];
  /** Times when a member of staff cannot be booked. */
  blocked: { staffId: string; startAt: string; endAt: string; label: string }[];
  booked: number;
  noShows: number;
  depositsCents: number;
  currency: string;
  utilisation?: number | null;
  hint?: string | null;
};

export type BookingPage = {
  id: string;
  name: string;
  description: string;
  status: (typeof BOOKING_PAGE_STATUSES)[number];
  serviceIds: string[];
  assignment: (typeof BOOKING_ASSIGNMENTS)[number];
  publicPath: string;
  slug: string;
  bookings30d: number;
};

/** A booking page as guests see it. */
export type PublicBookingPage = { orgName: string; services: BookingService[] };

export type BookingSlot = { startAt: string; staffId: string; staffName: string };

export type ReminderStep = {
  id: string;
  kind: (typeof BOOKING_REMINDER_KINDS)[number];
  channel: 'email' | 'sms';
  /** Minutes from the start of the appointment, negative before it. */
  offsetMin: number;
  enabled: boolean;
  onlyPastNoShow: boolean;
  subject: string;
  /** The text of the message. It may hold {name}, {service}, {when} and {where}. */
  body: string;
};

/** The steps, and what bookings record and send with them. */
export type BookingReminders = { steps: ReminderStep[]; limitsNote: string };

/** Whether a step writes to everybody as soon as they have booked. */
export const isConfirmation = ({ channel, offsetMin, enabled, onlyPastNoShow }: ReminderStep) =>
  channel === 'email' && offsetMin === 0 && enabled && !onlyPastNoShow;

export type BookingReport = {
  bookings: number;
  /** The share of page views that ended in a booking, in per cent. */
  completion?: number | null;
  noShowRate?: number | null;
  depositsCents: number;
  currency: string;
  limitsNote: string;
  byWeekday: { label: string; count: number }[];
  revenue: { service: string; bookings: number; leads: number; depositsCents: number }[];
};

/** Where people meet. */
export const locationOf = ({ locationLabel, locationKind }: Pick<BookingService, 'locationLabel' | 'locationKind'>) =>
  locationLabel || (LOCATION_OPTIONS.find(({ id }) => id === locationKind)?.label ?? locationKind);

/** An amount as people read it, with its cents where there are any. */
export function bookingMoney(cents: number | undefined, currency: string): string {
  if (!cents) return 'Free';
  const digits = cents % 100 === 0 ? 0 : 2;
  try {
    return formatAmount(cents / 100, currency, digits);
  } catch {
    return `${(cents / 100).toFixed(digits)} ${currency}`;
  }
}

/** What booking a service costs at once. */
export const priceOf = ({ depositCents, priceCents, currency }: BookingService) =>
  depositCents ? `${bookingMoney(depositCents, currency)} deposit` : bookingMoney(priceCents, currency);

/** What a guest agrees to pay: the whole price, and what of it is due with the booking. */
export const costOf = (service: BookingService) =>
  service.depositCents && service.priceCents
    ? `${bookingMoney(service.priceCents, service.currency)}, ${priceOf(service)}`
    : priceOf(service);

/** The days of a month for a grid whose weeks begin on Monday, after the empty places before the first. */
export function monthCells(month: Date): (string | null)[] {
  const [year, index] = [month.getFullYear(), month.getMonth()];
  const before = (new Date(year, index, 1).getDay() + 6) % 7;
  const days = new Date(year, index + 1, 0).getDate();
  return [
    ...Array(before).fill(null),
    ...Array.from({ length: days }, (_, day) => dayText(new Date(year, index, day + 1))),
  ];
}
