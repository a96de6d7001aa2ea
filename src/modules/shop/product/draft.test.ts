import { expect, test } from 'vitest';

import type { ShopProduct, ShopVariant } from '@/shared/shop';

import { draftOf, isComplete, isCount, requestOf } from './draft';

const variant = (id: string, about: Partial<ShopVariant> = {}): ShopVariant => ({
  id,
  sku: id.toUpperCase(),
  title: 'Default',
  priceMinor: '700',
  priceCurrency: 'GBP',
  onHand: '4',
  taxRateBps: 500,
  active: true,
  ...about,
});
const product = {
  title: 'Lamp',
  description: '',
  published: true,
  variants: [variant('a'), variant('b')],
} as ShopProduct;

test('a product is sent as it came, without its stock, and what is withdrawn stays so', () => {
  const withdrawn = { ...product, variants: [variant('a', { active: false }), variant('b', { active: false })] };
  expect(requestOf(draftOf(withdrawn, 2), withdrawn, 2, '9').variants).toEqual([
    { id: 'a', sku: 'A', title: 'Default', priceMinor: '700', active: false },
    { id: 'b', sku: 'B', title: 'Default', priceMinor: '700', active: false, taxRateBps: 500 },
  ]);
});

test('a new product brings its stock, and a variant without a name is the default', () => {
  const draft = { ...draftOf(undefined, 2), title: ' Lamp ', sku: ' L ', variant: ' ', price: ' 7.5 ' };
  expect(requestOf(draft, undefined, 2, ' 12 ')).toEqual({
    title: 'Lamp',
    description: '',
    published: false,
    variants: [{ sku: 'L', title: 'Default', priceMinor: '750', onHand: 12, active: true }],
  });
});

test.each([
  ['700', 0, '700'],
  ['700', 2, '7.00'],
  ['700', 3, '0.700'],
])('a price of %s with %d decimals is typed as %s, and unchanged when it is saved', (priceMinor, exponent, price) => {
  const priced = { ...product, variants: [variant('a', { priceMinor })] };
  const draft = draftOf(priced, exponent);
  expect(draft.price).toBe(price);
  expect(requestOf(draft, priced, exponent, '').variants[0]?.priceMinor).toBe(priceMinor);
});

test.each([
  [{}, 2, true],
  [{ price: '7.555' }, 2, false],
  [{ price: '7.0' }, 0, false],
  [{ title: ' ' }, 2, false],
  [{ sku: '' }, 2, false],
])('with %o and %d decimals it can be saved: %o', (typed, exponent, ok) =>
  expect(isComplete({ ...draftOf(product, 2), ...typed }, exponent)).toBe(ok),
);

test('a stock is a whole number', () =>
  expect(['12 ', '0', '', '1.5', '-1'].map(isCount)).toEqual([true, true, false, false, false]));
