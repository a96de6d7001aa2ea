import { expect, test } from 'vitest';

import { asAddress, slugify } from './slugify';

const LONG = 'a'.repeat(47);

test.each([
  ['  Orders API  ', 'orders-api'],
  ['Public API & Webhooks!', 'public-api-webhooks'],
  ['Café Guide', 'caf-guide'],
  ['---', ''],
  [`${LONG} and more`, `${LONG}-`],
])('the address of "%s" is "%s"', (name, address) => expect(slugify(name)).toBe(address));

test('an address that was cut ends in a letter', () => expect(asAddress(`${LONG} and more`)).toBe(LONG));
