import { currencyExponent } from '@/shared';
import { roundHalfUpDiv } from '@/shared/shopMoney';

import { organizationOf } from '../admin/organization';
import type { Org } from '../core/store';
import { orders } from './orders';
import { variants } from './products';
import { findStore, hostnameOf, type StoredStore, stores } from './store';

/** The same digits in another currency: 4.50 dollars become 4.50 euros, and 5 yen. */
function inCurrency(minor: string, from: string, to: string) {
  const digits = currencyExponent(to) - currencyExponent(from);
  const factor = 10n ** BigInt(Math.abs(digits));
  return String(digits < 0 ? roundHalfUpDiv(BigInt(minor), factor) : BigInt(minor) * factor);
}

/**
 * The store as it is now. It follows the organisation until it opens, since people begin one before there is a country
 * and a currency. It closes with the address under which buyers find it.
 */
export function currentStore(org: Org): StoredStore | undefined {
  const store = findStore(org);
  if (store?.published && !hostnameOf(org, store)) return stores(org).put({ ...store, published: false });
  if (!store || store.published || orders(org).count({}) > 0) return store;
  const about = organizationOf(org);
  const currency = about.currency ?? store.currency;
  const country = (!store.hasOwnCountry && about.country) || store.country;
  if (currency === store.currency && country === store.country) return store;

  for (const variant of variants(org).all()) {
    const { priceMinor, priceCurrency } = variant;
    const typed = variant.typed ?? { priceMinor, priceCurrency };
    const price = inCurrency(typed.priceMinor, typed.priceCurrency, currency);
    variants(org).put({ ...variant, typed, priceMinor: price, priceCurrency: currency });
  }
  const shippingFlatMinor = inCurrency(store.settings.shippingFlatMinor, store.currency, currency);
  return stores(org).put({ ...store, country, currency, settings: { ...store.settings, shippingFlatMinor } });
}
