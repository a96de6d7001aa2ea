import { formatAmount } from '@/shared/basics/currencies';

/** An amount as people write it in this currency. An unknown currency stands beside it. */
export function formatMoney(amount: number | string, currency = ''): string {
  const number = Number(amount);
  if (!currency || !Number.isFinite(number)) return `${amount} ${currency}`.trim();
  try {
    return formatAmount(number, currency);
  } catch {
    return `${amount} ${currency}`;
  }
}
