import type { ShopGateway, ShopPolicies, ShopStore, ShopTaxSettings } from '@/shared';

import { domains, hostnames } from '../admin/organization';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';

type Settings = Pick<ShopGateway, 'checkoutProvider'> & {
  /** The flat charge for shipping, however much is ordered. */
  shippingFlatMinor: string;
  tax: ShopTaxSettings;
  policies: ShopPolicies;
};

export type StoredStore = Omit<ShopStore, 'checks'> & {
  settings: Settings;
  /** Whether somebody has chosen another country than the organisation's. */
  hasOwnCountry?: boolean;
};

export const stores = (org: Org) => org.records<StoredStore>('shop-store');

/** The organisation's one store, if it has any. */
export const findStore = (org: Org): StoredStore | undefined => stores(org).all()[0];

export const storeOf = (org: Org): StoredStore =>
  findStore(org) ?? refuse(404, 'This business has no Marketplace store yet.');

/** Changes what the store works by, and gives all of it. */
export function changeSettings(org: Org, changes: Partial<Settings>): Settings {
  const store = storeOf(org);
  return stores(org).put({ ...store, settings: { ...store.settings, ...changes } }).settings;
}

/** The address under which buyers find the store: one on a domain that is the organisation's own. */
export function hostnameOf(org: Org, { id }: StoredStore): string | undefined {
  const own = domains(org).where({ verified: true });
  return hostnames(org)
    .where({ moduleKey: 'shop', resourceId: id, dnsVerified: true })
    .map(({ hostname }) => hostname)
    .find((hostname) => own.some(({ domain }) => hostname === domain || hostname.endsWith(`.${domain}`)));
}
