import type { AreaWords } from './areaWords';
import { LOCATION_OPTIONS } from './bookings';

export const bookingsWords: AreaWords = {
  fields: {
    body: 'Message',
    'services bufferMin': 'Buffer after',
    cancelPolicy: 'Cancellation',
    guestEmail: 'Email',
    guestName: 'Name',
    guestPhone: 'Phone',
    locationKind: 'Location',
    minNoticeMin: 'Minimum notice',
    overrides: 'Days off',
    staffIds: 'Staff',
    title: 'Role',
    weekly: 'Weekly hours',
    windowDays: 'Booking window',
  },
  choices: { off: 'Unavailable', ...Object.fromEntries(LOCATION_OPTIONS.map(({ id, label }) => [id, label])) },
  choiceFields: ['assignment'],
};
