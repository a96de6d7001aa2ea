import { formatAmount } from '@/shared/basics/currencies';
import { typedNumber } from '@/shared/basics/typedNumber';

type Amount = { amountCents: number; currency?: string };

/** An amount as people read it, without a fraction where there is none. */
export function money(cents: number, currency?: string): string {
  try {
    return formatAmount(cents / 100, currency || 'USD', cents % 100 === 0 ? 0 : 2);
  } catch {
    return `$${Math.round(cents / 100)}`;
  }
}

/** The sum in the currency in which most money stands, and whether there are others: sums do not mix currencies. */
export function primaryMoney(amounts: Amount[]) {
  const sums = new Map<string, number>();
  for (const { amountCents, currency } of amounts) {
    const code = currency || 'USD';
    sums.set(code, (sums.get(code) ?? 0) + amountCents);
  }
  const [[currency, cents] = ['USD', 0]] = [...sums].sort(([, one], [, other]) => other - one);
  return { cents, currency, extra: sums.size > 1 };
}

/** Reads an amount that somebody has typed. */
export function dollarsToCents(typed: string, refusal = 'Amount has to be a number.'): number {
  const dollars = typedNumber(typed.trim() || '0');
  if (!Number.isFinite(dollars) || dollars < 0) throw new Error(refusal);
  return Math.round(dollars * 100);
}

/** An amount as it is typed. Zero is an empty field. */
export const typedAmount = (cents = 0) => (cents === 0 ? '' : `${cents / 100}`);
