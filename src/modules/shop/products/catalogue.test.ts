import { expect, test } from 'vitest';

import type { ShopProduct, ShopStore } from '@/shared/shop';

import { filterProducts, hiddenNotice, stockLevel } from './catalogue';

const product = (title: string, published: boolean) => ({ title, published }) as ShopProduct;
const [lamp, shade, sketch] = [product('Lamp', true), product('Shade', true), product('Sketch', false)];

test.each([
  ['all', ['Lamp', 'Sketch']],
  ['published', ['Lamp']],
  ['drafts', ['Sketch']],
] as const)('%s', (filter, titles) =>
  expect(filterProducts([lamp, sketch], filter).map(({ title }) => title)).toEqual(titles),
);

test.each([
  [0, 6],
  [20, 50],
  [400, 100],
])('%d on hand fill %d percent of the bar', (onHand, percent) => expect(stockLevel(onHand)).toBe(percent));

test.each([
  [false, [lamp, sketch], /^Published isn’t public yet. Lamp is published in the catalog,/],
  [false, [lamp, shade], /yet. A product is published/],
  [false, [sketch], null],
  [true, [lamp], null],
])('in a store that is open (%o), people read of hidden products', (published, products, notice) => {
  const shown = hiddenNotice({ published } as ShopStore, products);
  if (notice) expect(shown).toMatch(notice);
  else expect(shown).toBeNull();
});
