import type { UpdateShopTax } from '@/shared/requests';
import type { ShopTaxSettings } from '@/shared/shop';

import { gstinOk } from '../format';
import { rateBps } from '../money';

/** The tax settings as they are typed: the rate is a percentage. */
export type Taxes = Pick<ShopTaxSettings, 'priceMode'> & { rate: string; label: string; gstin: string };

export const taxesOf = (tax?: ShopTaxSettings): Taxes => ({
  priceMode: tax?.priceMode ?? 'exclusive',
  rate: `${(tax?.defaultTaxRateBps ?? 0) / 100}`,
  label: tax?.taxLabel ?? 'GST',
  gstin: tax?.gstin ?? '',
});

/** The request for typed taxes, or null while something can't be read. */
export function requestOf({ priceMode, rate, label, gstin }: Taxes): UpdateShopTax | null {
  const defaultTaxRateBps = rateBps(rate);
  const taxLabel = label.trim();
  if (defaultTaxRateBps === null || !taxLabel || !gstinOk(gstin)) return null;
  return { priceMode, defaultTaxRateBps, taxLabel, gstin: gstin.trim().toUpperCase() || null };
}

export function needRequest(taxes: Taxes): UpdateShopTax {
  const request = requestOf(taxes);
  if (!request) throw new Error('Write the tax rate as a number, and name the tax.');
  return request;
}
