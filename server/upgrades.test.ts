import { expect, test, vi } from 'vitest';

import { rules } from './automation/records';
import { doDueJobs, onDue } from './core/jobs';
import { answeredIn, once } from './core/once';
import { users } from './core/session';
import { openStore } from './core/store';
import { createWickford } from './demo';
import { branches, portals, reviews } from './portal/records';
import { listBranches } from './portal/reviews';
import { stores } from './shop/store';
import { upgrade } from './upgrades';

test('a campaign that was under way during an update reaches all of its readers', () => {
  const store = openStore();
  const goOn = vi.fn();
  onDue('send a campaign to its readers', (_, data) => goOn(data));
  onDue('make the pages of an import', (_, data) => goOn(data));
  const org = store.org('here');
  org.schedule('send a campaign to more readers', new Date(0), { id: 'news', readerIds: ['kim'] });
  org.schedule('make more of the pages of an import', new Date(1), { userId: 'theo', spaceId: 'lamps', pages: [{}] });
  for (let round = 0; round < 2; round++) doDueJobs(store);
  expect(goOn.mock.calls).toEqual([
    [{ about: 'news', items: ['kim'] }],
    [{ about: { userId: 'theo', spaceId: 'lamps' }, items: [{}] }],
  ]);
  store.close();
});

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

test('a request whose answer got lost before an update is done once all the same', () => {
  const store = openStore();
  const org = store.org('here');
  const send = vi.fn(() => ({ id: 'letter' }));
  const ask = (key: string, subject = 'Lamps') => once(org, [key, 'nora', 'POST', '/letters'], { subject }, send);
  for (const key of ['just now', 'hours ago']) ask(key);
  for (const { id: made, content: id, at, sealed } of answeredIn(org).all()) {
    answeredIn(org).remove(made);
    org.records('arrived').put({ id, at, made } as never);
    if (org.records('arrived').count({}) === 1) org.records('answered').put({ id, at, sealed } as never);
  }

  upgrade(store);
  expect(ask('just now')).toEqual({ id: 'letter' });
  for (const again of [() => ask('just now', 'Shades'), () => ask('hours ago')]) expect(again).toThrow('has arrived');
  expect(send).toHaveBeenCalledTimes(2);
  store.close();
});
