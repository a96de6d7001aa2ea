/*
 * Checks how a key is made from a name, and when a rename replaces it.
 */
import { expect, test } from 'vitest';

import { keyFrom, renamed } from './projectKey';

// Thirteen letters are cut to ten, and a name without plain letters or digits gives an empty key.
test.each([
  ['Web shop 2', 'WEBSHOP2'],
  ['Photographers', 'PHOTOGRAPH'],
  ['2025 plan', '2025PLAN'],
  ['Ö – !', ''],
])('%s has the key "%s"', (name, key) => expect(keyFrom(name)).toBe(key));

test('a key follows the name, unless it was typed', () => {
  expect(renamed({ name: 'Web', key: 'WEB' }, 'Web shop')).toEqual({ name: 'Web shop', key: 'WEBSHOP' });
  // WS is not what "Web" gives, so it counts as typed.
  expect(renamed({ name: 'Web', key: 'WS' }, 'Web shop')).toEqual({ name: 'Web shop', key: 'WS' });
  expect(renamed({ name: 'Web', key: '' }, 'Web shop')).toEqual({ name: 'Web shop', key: 'WEBSHOP' });
});
