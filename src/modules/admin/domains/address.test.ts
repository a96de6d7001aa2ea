import { expect, test } from 'vitest';

import { NO_ADDRESS, readAddress } from './address';

const address = { ...NO_ADDRESS, prefix: ' Mail ', domain: 'wickford.test', moduleKey: 'mail', websiteId: 'w' };

test('an address names what it serves', () => {
  const request = { hostname: 'mail.wickford.test', moduleKey: 'mail', mode: 'proxy', resourceId: null };
  expect(readAddress(address, 's')).toEqual(request);
  expect(readAddress({ ...address, moduleKey: 'site' })).toMatchObject({ resourceId: 'w' });
  expect(readAddress({ ...address, moduleKey: 'shop' }, 's')).toMatchObject({ resourceId: 's' });
});

test.each([
  [{ prefix: ' ' }, 'Custom URL'],
  [{ domain: '' }, 'Custom URL'],
  [{ moduleKey: '' }, 'Custom URL'],
  [{ moduleKey: 'site', websiteId: '' }, 'Website'],
  [{ moduleKey: 'shop' }, 'Store'],
])('an address with %o lacks something', (changes, title) =>
  expect(readAddress({ ...address, ...changes })).toEqual([title, expect.any(String)]),
);
