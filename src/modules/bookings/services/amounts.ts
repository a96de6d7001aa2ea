import { typedNumber } from '@/shared/typedNumber';

/** Cents as they are typed: 1250 is 12.5. */
export const typedAmount = (cents: number) => `${cents / 100}`;

/** What a typed amount comes to in cents. None is 0, and what is no amount is not a number. */
export function centsOf(typed: string) {
  const cents = typedNumber(typed.trim() || '0') * 100;
  const whole = Math.round(cents);
  return whole >= 0 && Math.abs(cents - whole) < 1e-6 ? whole : Number.NaN;
}
