import { typedNumber } from '@/shared/basics/typedNumber';

/** Cents as people type them: 1250 is 12.5. */
export const typedAmount = (cents: number) => `${cents / 100}`;

/** A typed amount in cents. An empty text is 0, and what is no amount is NaN. */
export function centsOf(typed: string) {
  const cents = typedNumber(typed.trim() || '0') * 100;
  const whole = Math.round(cents);
  return whole >= 0 && Math.abs(cents - whole) < 1e-6 ? whole : Number.NaN;
}
