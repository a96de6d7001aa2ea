import { formatAmount } from '@/shared/currencies';

/** An amount as people write it in this currency. One that cannot be written so stands beside its currency. */
export function formatMoney(amount: number | string, currency = ''): string {
  const number = Number(amount);
  if (!currency || !Number.isFinite(number)) return `${amount} ${currency}`.trim();
  try {
    return formatAmount(number, currency);
  } catch {
    return `${amount} ${currency}`;
  }
}
