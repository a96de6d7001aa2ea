/*
 * Holds what a guest has typed as plain values and turns it, with the chosen service and slot,
 * into the body of a booking request.
 */
import type { BOOKING_PAY_METHODS, BookingService, BookingSlot } from '@/shared/bookings';
import type { BookingBook } from '@/shared/requests';

/** What a guest types. */
export type Guest = {
  name: string;
  email: string;
  phone: string;
  /** The answers, by service and question: another service may ask something else under the same key. */
  answers: Record<string, string>;
  payMethod: (typeof BOOKING_PAY_METHODS)[number];
  companyWebsite: string;
};

/**
 * Shared starting value, so its answers object must not be changed in place; answer copies it
 * instead.
 */
export const NOBODY: Guest = { name: '', email: '', phone: '', answers: {}, payMethod: 'upi', companyWebsite: '' };

type Asking = Pick<BookingService, 'id'>;
/**
 * A question not answered yet reads as empty text, never undefined.
 */
export const answerTo = ({ answers }: Guest, { id }: Asking, question: string) => answers[`${id} ${question}`] ?? '';

/**
 * Returns just the answers field, ready to be merged into the guest.
 */
export const answer = ({ answers }: Guest, { id }: Asking, question: string, text: string) => ({
  answers: { ...answers, [`${id} ${question}`]: text },
});

/**
 * Intake follows the service's own questions, so answers typed for another service stay out. A
 * blank phone becomes null, and so does the pay method when no deposit is due.
 */
export const requestOf = (
  service: BookingService,
  { startAt, staffId }: BookingSlot,
  guest: Guest,
  timezone: string,
): BookingBook => ({
  serviceId: service.id,
  startAt,
  timezone,
  guestName: guest.name.trim(),
  guestEmail: guest.email.trim(),
  guestPhone: guest.phone.trim() || null,
  intake: service.questions.map(({ key }) => ({ key, value: answerTo(guest, service, key) })),
  payMethod: service.depositCents > 0 ? guest.payMethod : null,
  staffId,
  companyWebsite: guest.companyWebsite,
});
