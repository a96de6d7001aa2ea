import { dateFrom, dayText, formatDate, isDate, startOfDay } from '@/shared/basics/days';
import { bookingMoney } from '@/shared/bookings';

export { webAddress as bookingPublicUrl } from '@/api/config';
export { bookingMoney as money } from '@/shared/bookings';
export { initials } from '@/shared/directory';

/** The deposits that were taken. Zero reads "none", where a price of zero reads "free". */
export const deposits = ({ depositsCents, currency }: { depositsCents: number; currency: string }) =>
  depositsCents > 0 ? bookingMoney(depositsCents, currency) : '0';

/** The weekdays from Sunday, as availability counts them. */
export const WEEKDAY_SHORT = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

export function when(instant: string) {
  const day = { weekday: 'short', month: 'short', day: 'numeric' } as const;
  return formatDate(new Date(instant), { ...day, hour: 'numeric', minute: '2-digit' }) || instant;
}

/** The day of a moment in the phone's time zone. */
export const dayKey = (instant: string) => dayText(new Date(instant));

export const addDays = (date: Date, days: number) =>
  new Date(date.getFullYear(), date.getMonth(), date.getDate() + days);

/** Midnight of the Monday of a date's week. */
export const monday = (date: Date) => addDays(startOfDay(date), -((date.getDay() + 6) % 7));

export const sameDay = (a: Date, b: Date) => dayText(a) === dayText(b);

export const hourLabel = (hour: number) =>
  formatDate(new Date(new Date().setHours(hour, 0, 0, 0)), { hour: 'numeric' });

/** A day as people say it. Any other text stays as it is. */
export const labelDay = (day: string) =>
  isDate(day) ? formatDate(dateFrom(day), { weekday: 'long', day: 'numeric', month: 'long' }) : day;

export const monthName = (date: Date) => formatDate(date, { month: 'long', year: 'numeric' });

export const clock = (instant: string) => formatDate(new Date(instant), { hour: 'numeric', minute: '2-digit' });
