import { expect, test } from 'vitest';

import { ADMIN_CATEGORY, CATEGORY_ORDER } from './modules';
import { CATEGORY_PRICING, categoryLineTotal, pricingForCategory, roundMoney, websiteLineTotal } from './pricing';

const price = (category: string) => {
  const row = pricingForCategory(category);
  if (!row) throw new Error(`${category} has no price`);
  return row;
};

test('every category but the administration has a price', () => {
  const priced = CATEGORY_PRICING.categories.map(({ category }) => category);
  expect([...priced, ADMIN_CATEGORY]).toEqual(CATEGORY_ORDER);
});

test.each([
  ['Core Applications', -1, 5],
  ['Core Applications', 3.9, 5],
  ['Core Applications', 10, 12],
  ['Productivity', 0, 1],
  ['Productivity', 4, 1.75],
])('%s for %d people costs %d', (category, users, lineTotal) =>
  expect(categoryLineTotal(price(category), users).lineTotal).toBe(lineTotal),
);

test('further websites are charged, at the base price where they have none of their own', () => {
  expect(websiteLineTotal(price('Website'), 3)).toMatchObject({ additionalWebsites: 2, lineTotal: 3 });
  expect(websiteLineTotal(price('Core Applications'), 2).lineTotal).toBe(10);
});

test('half a cent goes up', () => expect(roundMoney(0.125)).toBe(0.13));
