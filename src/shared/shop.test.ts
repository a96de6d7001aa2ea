/*
 * Runs raw input through the shop's schemas and checks both what comes out and which message or
 * path a refusal carries. The cases centre on the edges: blank against missing, repeats that
 * differ only in letter case, and changes that hold nothing.
 */
import { expect, test } from 'vitest';

import {
  createShopProductSchema,
  createShopStoreSchema,
  patchCurrencyBookSchema,
  shopOrderPatchSchema,
  updateShopStoreSchema,
  updateShopTaxSchema,
} from './shop.rules';

/**
 * Only the country still needs cleaning, so comparing the result with this object shows that the
 * other fields pass unchanged.
 */
const store = { legalName: 'Wickford Ltd', displayName: 'Wickford', supportEmail: 'a@wickford.test', country: ' gb ' };

test('a store without a phone number has none, and a change that names no number leaves it alone', () => {
  expect(createShopStoreSchema.parse(store)).toEqual({ ...store, country: 'GB', supportPhone: null });
  expect(createShopStoreSchema.parse({ ...store, supportPhone: '  ' }).supportPhone).toBeNull();
  expect(updateShopStoreSchema.parse({ supportPhone: '' })).toEqual({ supportPhone: null });
  expect(updateShopStoreSchema.parse({})).toEqual({});
});

// A failed parse reads "refused" here, because null is itself a valid result.
test.each([
  ['', null],
  [null, null],
  [' 33abcde1234f1z5 ', '33ABCDE1234F1Z5'],
  ['   ', 'refused'],
  [undefined, 'refused'],
])('a tax number typed as %o is %o', (typed, gstin) => {
  const tax = updateShopTaxSchema.safeParse({
    priceMode: 'inclusive',
    defaultTaxRateBps: 0,
    taxLabel: 'GST',
    gstin: typed,
  });
  expect(tax.success ? tax.data.gstin : 'refused').toBe(gstin);
});

test('every variant has an SKU of its own, whatever its letter case', () => {
  const variants = ['lamp', ' LAMP ', 'shade', 'Lamp'].map((sku) => ({ sku, priceMinor: '100' }));
  // For arrays, toMatchObject also compares the length, so these two issues must be the only ones.
  expect(createShopProductSchema.safeParse({ title: 'Lamp', variants }).error?.issues).toMatchObject([
    { path: ['variants', 1, 'sku'], message: 'Duplicate SKU' },
    { path: ['variants', 3, 'sku'], message: 'Duplicate SKU' },
  ]);
  // The title is missing as well, and its issue is the only one: the search for duplicates doesn't
  // run once the object itself has failed.
  expect(createShopProductSchema.safeParse({ variants }).error?.issues).toHaveLength(1);
});

test.each([
  [{}, 'Nothing to update'],
  [{ unitsPerUsd: '0.5' }, undefined],
  [{ unitsPerUsd: '0.000' }, 'Enter a rate above 0'],
  [{ enabled: false }, undefined],
])('the currency book answers %o with %o', (change, message) =>
  expect(patchCurrencyBookSchema.safeParse(change).error?.issues[0]?.message).toBe(message),
);

test('a change of an order names nothing but its step and its note', () => {
  expect(shopOrderPatchSchema.safeParse({}).success).toBe(true);
  // Even null under a foreign key is refused, since it is the key that counts and not its value.
  expect(shopOrderPatchSchema.safeParse({ status: 'packed', buyer: null }).success).toBe(false);
});
