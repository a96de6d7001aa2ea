import { expect, test } from 'vitest';

import {
  bookingAvailabilityInputSchema,
  bookingBookSchema,
  bookingManageSchema,
  bookingServiceInputSchema,
} from './bookings.rules';

const startAt = '2025-03-31T09:00:00.000Z';

test('a service needs little more than a name, a length and a place', () => {
  const service = { name: ' Fitting ', durationMin: 30, locationKind: 'showroom' };
  expect(bookingServiceInputSchema.parse(service)).toMatchObject({
    name: 'Fitting',
    bufferMin: 0,
    priceCents: 0,
    currency: 'USD',
    assignment: 'specific',
    active: true,
  });
});

const available = (start: string | null, end: string | null) => {
  const changed = { date: '2025-03-31', kind: 'hours', start, end };
  return [
    { bookable: true, weekly: [], overrides: [changed] },
    { bookable: true, weekly: [{ weekday: 1, ranges: [{ start, end }] }] },
  ].map((hours) => bookingAvailabilityInputSchema.safeParse(hours).success);
};

test.each([
  ['09:00', '17:00', [true, true]],
  ['17:00', '09:00', [false, false]],
  [null, null, [true, false]],
])('hours from %s to %s pass for a single day and for the week: %o', (start, end, passes) =>
  expect(available(start, end)).toEqual(passes),
);

test.each([
  [{ action: 'cancel' }, true],
  [{ action: 'reschedule' }, false],
  [{ action: 'reschedule', startAt }, true],
])('a guest asks for %o: %s', (request, passes) => expect(bookingManageSchema.safeParse(request).success).toBe(passes));

test('a guest books with an address and a phone number as typed', () => {
  const guest = { serviceId: 's', startAt, guestName: 'Ada', guestEmail: ' ada@example.com ', guestPhone: null };
  expect(bookingBookSchema.parse(guest)).toEqual({
    ...guest,
    guestEmail: 'ada@example.com',
    timezone: 'UTC',
    intake: [],
    companyWebsite: '',
  });
});
