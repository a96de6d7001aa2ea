/*
 * Creates, shows, changes and opens the one store of an organisation. What callers get comes from
 * showStore, which reads the store through currentStore and works out the checks anew, so they are
 * never stored and cannot go stale. Writes replace the whole record, so each starts from a full
 * copy of the store.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createShopStoreSchema, ShopStore, StoreChecks, updateShopStoreSchema } from '@/shared';

import { CURRENCIES } from '../admin/currencies';
import { needCountry, organizationOf } from '../admin/organization';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { currentStore } from './followOrganization';
import { products } from './products';
import { changeSettings, findStore, hostnameOf, type StoredStore, storeOf, stores } from './store';

/**
 * The currency has to be the organisation's present one and also a known one, so a store that kept
 * an older currency fails this check.
 */
function checksOf(org: Org, store: StoredStore): StoreChecks {
  const { currency } = organizationOf(org);
  return {
    legalName: store.legalName !== '',
    currencyEnabled: currency === store.currency && CURRENCIES.some(({ code }) => code === currency),
    country: store.country !== '',
    supportEmail: store.supportEmail !== '',
    hostnameVerified: hostnameOf(org, store) !== undefined,
    hasProduct: products(org).count({ published: true }) > 0,
    policies: Object.values(store.settings.policies).every((policy) => policy.trim() !== ''),
  };
}

export function showStore(org: Org): ShopStore | null {
  const store = currentStore(org);
  if (!store) return null;
  // Whatever is not taken out here reaches the client, so a new internal field of StoredStore has
  // to be named here too.
  const { settings: _, hasOwnCountry, ...shown } = store;
  return { ...shown, checks: checksOf(org, store) };
}

/** The country that somebody names for the store, and whether it is another than the organisation's. */
function located(org: Org, code: string) {
  // needCountry refuses what is no country. While the organisation has no country itself, nothing
  // counts as the store's own choice.
  const [country, usual] = [needCountry(code), organizationOf(org).country];
  return { country, hasOwnCountry: Boolean(usual) && country !== usual };
}

export function createStore(org: Org, about: output<typeof createShopStoreSchema>) {
  if (findStore(org)) refuse(409, 'This business already has a Marketplace store.');
  stores(org).put({
    ...about,
    ...located(org, about.country),
    id: randomUUID(),
    currency: organizationOf(org).currency ?? 'USD',
    published: false,
    settings: {
      shippingFlatMinor: '0',
      tax: { priceMode: 'exclusive', defaultTaxRateBps: 0, gstin: null, taxLabel: 'GST' },
      policies: { shippingPolicy: '', returnPolicy: '' },
    },
  });
  return showStore(org);
}

export function updateStore(org: Org, changes: output<typeof updateShopStoreSchema>) {
  const { shippingFlatMinor, ...about } = onNewest(showStore(org) ?? {}, changes);
  // This has to come before the next write, where storeOf reads the new settings back; a copy read
  // earlier would undo them. A charge of '0' is a filled string, so free shipping is saved as
  // well.
  if (shippingFlatMinor) changeSettings(org, { shippingFlatMinor });
  stores(org).put({ ...storeOf(org), ...about, ...(about.country && located(org, about.country)) });
  return showStore(org);
}

/**
 * Opens or closes a store. It opens once it has all that buyers need, and stays open when something of that goes later,
 * unless that is its address.
 */
export function publishStore(org: Org, published: boolean, step: object) {
  const { checks: _, ...seen } = showStore(org) ?? {};
  checkSeen(seen, step);
  const store = currentStore(org) ?? storeOf(org);
  // Only opening asks for the checks; closing is possible with any of them open.
  if (published && !Object.values(checksOf(org, store)).every(Boolean))
    refuse(409, 'The store can be published once all of its checks have passed.');
  stores(org).put({ ...store, published });
  return showStore(org);
}
