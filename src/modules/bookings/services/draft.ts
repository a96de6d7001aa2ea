import type { BookingQuestion, BookingService } from '@/shared/bookings';

import { centsOf, typedAmount } from './amounts';

type ServiceInput = Omit<BookingService, 'id'>;
/** A service in the editor, with its amounts as they are typed. */
export type ServiceDraft = ServiceInput & { price: string; deposit: string };

/** Prices are in the organisation's currency. */
export const emptyService = (currency = 'USD'): ServiceInput => ({
  name: '',
  description: '',
  durationMin: 60,
  bufferMin: 15,
  priceCents: 0,
  depositCents: 0,
  currency,
  locationKind: 'showroom',
  locationLabel: '',
  color: '#ED5023',
  staffIds: [],
  assignment: 'specific',
  cancelPolicy: 'Free up to 24 hours before.',
  questions: [],
  active: true,
});

export const serviceInput = ({ id: _, ...input }: BookingService): ServiceInput => input;

export const draftOf = (input: ServiceInput): ServiceDraft => ({
  ...input,
  price: typedAmount(input.priceCents),
  deposit: typedAmount(input.depositCents),
});

export const inputOf = ({ price, deposit, ...input }: ServiceDraft): ServiceInput => ({
  ...input,
  priceCents: centsOf(price),
  depositCents: centsOf(deposit),
});

/** Adds a question with a key of its own, under which its answers are kept. */
export function addQuestion(questions: BookingQuestion[]): BookingQuestion[] {
  let number = questions.length + 1;
  while (questions.some(({ key }) => key === `q${number}`)) number++;
  return [...questions, { key: `q${number}`, label: 'Question', required: false, kind: 'text', options: [] }];
}
