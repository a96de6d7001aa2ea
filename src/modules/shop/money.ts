import { formatAmount } from '@/shared/currencies';
import type { MinorAmount } from '@/shared/shop';
import { decimalToMinor, lineAmounts, minorToDecimal, type PriceMode } from '@/shared/shopMoney';

/** An amount as people read it. One that cannot be read is shown as it came. */
export function formatMoney(minor: MinorAmount, currency: string, exponent: number): string {
  try {
    // Given as a text, the amount keeps all of its digits.
    return formatAmount(minorToDecimal(BigInt(minor), exponent) as `${number}`, currency, exponent);
  } catch {
    return `${minor} ${currency}`;
  }
}

export function zeroMoney(currency: string): string {
  try {
    return formatAmount(0, currency);
  } catch {
    return `0.00 ${currency}`;
  }
}

/** 18%, 2.50% */
export const formatRate = (bps: number) => `${(bps / 100).toFixed(bps % 100 === 0 ? 0 : 2)}%`;

/** What stands before the cents where the phone is. Its keypad for numbers has no other key for them. */
const DECIMAL_MARK = (1.5).toLocaleString().charAt(1);

/** A number as it is typed, with the point that the store counts with. */
export const withPoint = (typed: string, mark = DECIMAL_MARK) => typed.replace(mark, '.');

const NUMBER = /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?$/i;

/** The basis points of a percentage as it is typed, or null. Nothing typed is none. */
export function rateBps(text: string): number | null {
  if (!NUMBER.test(text.trim())) return null;
  const bps = Math.round(Number(text) * 100) + 0; // What rounds to -0 is 0.
  return bps >= 0 && bps <= 10_000 ? bps : null;
}

export function priceOk(text: string, exponent: number): boolean {
  try {
    decimalToMinor(text, exponent);
    return true;
  } catch {
    return false;
  }
}

type TaxPreviewInput = { rate: string; priceMode: PriceMode; label: string; currency: string; exponent: number };

export const rateLabel = ({ label, rate }: Pick<TaxPreviewInput, 'label' | 'rate'>) =>
  `${label.trim() || 'Tax'} (${rate.trim() || '0'}%)`;

/** What a buyer pays for one thing at the price 100, or null while the rate cannot be read. */
export function taxPreview({ priceMode, currency, exponent, ...typed }: TaxPreviewInput) {
  const bps = rateBps(typed.rate);
  if (bps === null || !priceOk('100', exponent)) return null;
  const unitMinor = decimalToMinor('100', exponent);
  const amounts = lineAmounts({ qty: 1, unitMinor, rateBps: bps, priceMode });
  const show = (amount: bigint) => formatMoney(String(amount), currency, exponent);
  return {
    item: show(amounts.merchandiseMinor),
    tax: show(amounts.taxMinor),
    total: show(amounts.grossMinor),
    rateLabel: rateLabel(typed),
  };
}
