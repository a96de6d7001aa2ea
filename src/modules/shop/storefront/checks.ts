import type { ShopStore, StoreChecks } from '@/shared/shop';

/** The button that leads to where a failed check can be put right. */
export type Remedy = 'Map a hostname' | 'Add a product' | 'Add policies';

type Check = { name: keyof StoreChecks; text: (store: ShopStore) => string; remedy?: Remedy };

/** What a store needs before it opens, in the order in which people read it. */
export const CHECKS: Check[] = [
  { name: 'legalName', text: () => 'Legal name' },
  {
    name: 'currencyEnabled',
    text: ({ currency }) => `Organisation currency is on and matches this store (${currency})`,
  },
  { name: 'country', text: () => 'Country' },
  { name: 'supportEmail', text: () => 'Support email' },
  { name: 'hostnameVerified', text: () => 'Verified hostname on a domain you own', remedy: 'Map a hostname' },
  { name: 'hasProduct', text: () => 'At least one published product', remedy: 'Add a product' },
  { name: 'policies', text: () => 'Shipping and return policies', remedy: 'Add policies' },
];
