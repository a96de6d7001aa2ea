import { expect, test } from 'vitest';

import { signIn } from '../testing/client';
import { testServer } from '../testing/testServer';
import { organizationOf } from './organization';

const server = await testServer();

test('everybody reads the currencies with their decimals, the domains and the addresses', async () => {
  const rosa = await signIn(server, 'rosa@wickford.test');
  const currencies = new Map((await rosa.adminListCurrencies()).map((currency) => [currency.code, currency]));
  const { currency = '' } = organizationOf(server.org);
  expect(currencies.get(currency)).toEqual({ code: 'GBP', name: 'British Pound', exponent: 2, symbol: '£' });
  expect([currencies.get('JPY')?.exponent, currencies.get('KWD')?.exponent]).toEqual([0, 3]);
  expect((await rosa.adminListDomains()).map(({ domain, verified }) => [domain, verified])).toEqual([
    ['wickford.test', true],
    ['wickfordlamps.test', false],
  ]);
  expect((await rosa.adminListCustomHostnames()).map(({ hostname, certStatus }) => [hostname, certStatus])).toEqual([
    ['help.wickford.test', 'pending'],
    ['harbour.wickford.test', 'active'],
    ['store.wickford.test', 'active'],
  ]);
});
