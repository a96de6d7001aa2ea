import { expect, test } from 'vitest';

import { rules } from './automation/records';
import { users } from './core/session';
import { openStore } from './core/store';
import { createWickford } from './demo';
import { branches, portals, reviews } from './portal/records';
import { listBranches } from './portal/reviews';
import { stores } from './shop/store';
import { upgrade } from './upgrades';

const without = <Item extends object>(item: Item, field: string) =>
  Object.fromEntries(Object.entries(item).filter(([name]) => name !== field)) as Item;

test('what older versions have kept means the same as then, and what a newer one has kept is left alone', () => {
  const store = openStore();
  const org = store.transaction(() => createWickford(store));
  const [, colleague] = users(org).all();
  const [rule, shop, portal] = [rules(org).all()[0], stores(org).all()[0], portals(org).all()[0]];
  if (!colleague || !rule || !shop || !portal) throw new Error('Wickford has them all.');
  rules(org).put({ ...without(rule, 'authorId'), ...{ author: { email: colleague.email } } });
  stores(org).put({ ...without(shop, 'hasOwnCountry'), published: false, country: 'NZ' });
  branches(org).put({ id: 'branch', portalId: portal.id, name: 'Spring', pageIds: [], merged: false });
  const review = { id: 'review', portalId: portal.id, branchId: 'branch', authorName: 'Nora', decision: 'approve' };
  reviews(org).put({ ...review, body: '' } as never);

  upgrade(store);
  expect(rules(org).find(rule.id)?.authorId).toBe(colleague.id);
  expect(stores(org).find(shop.id)).toMatchObject({ country: 'NZ', hasOwnCountry: true });
  expect(listBranches(org, portal.id)).toContainEqual(expect.objectContaining({ name: 'Spring', state: 'approved' }));

  upgrade(store);
  store.setVersion(store.version() + 1);
  expect(() => upgrade(store)).toThrow('A newer version');
  store.close();
});
