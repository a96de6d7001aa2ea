import { formatAmount } from '@/shared/basics/currencies';
import { plainNumber, typedNumber } from '@/shared/basics/typedNumber';
import type { MinorAmount } from '@/shared/shop';
import { decimalToMinor, lineAmounts, minorToDecimal, type PriceMode } from '@/shared/shopMoney';

/** An amount as people read it. One that cannot be read is shown as it came. */
export function formatMoney(minor: MinorAmount, currency: string, exponent: number): string {
  try {
    // As a text, the amount keeps all of its digits.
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

/** A rate as people read it: 18%, 2.50% */
export const formatRate = (bps: number) => `${(bps / 100).toFixed(bps % 100 === 0 ? 0 : 2)}%`;

/** The basis points of a typed percentage, or null. An empty field is 0. */
export function rateBps(text: string): number | null {
  const bps = Math.round(typedNumber(text.trim() || '0') * 100) + 0; // Adding 0 makes 0 of -0.
  return bps >= 0 && bps <= 10_000 ? bps : null;
}

/** A typed price in the smallest units of its currency, or null. */
export function priceMinor(text: string, exponent: number): bigint | null {
  try {
    return decimalToMinor(plainNumber(text), exponent);
  } catch {
    return null;
  }
}

type TaxPreviewInput = { rate: string; priceMode: PriceMode; label: string; currency: string; exponent: number };

export const rateLabel = ({ label, rate }: Pick<TaxPreviewInput, 'label' | 'rate'>) =>
  `${label.trim() || 'Tax'} (${rate.trim() || '0'}%)`;

/** What a buyer pays for one thing at the price 100, or null while the rate cannot be read. */
export function taxPreview({ priceMode, currency, exponent, ...typed }: TaxPreviewInput) {
  const bps = rateBps(typed.rate);
  const unitMinor = priceMinor('100', exponent);
  if (bps === null || unitMinor === null) return null;
  const amounts = lineAmounts({ qty: 1, unitMinor, rateBps: bps, priceMode });
  const show = (amount: bigint) => formatMoney(String(amount), currency, exponent);
  return {
    item: show(amounts.merchandiseMinor),
    tax: show(amounts.taxMinor),
    total: show(amounts.grossMinor),
    rateLabel: rateLabel(typed),
  };
}
