import { expect, test } from 'vitest';

import { fingerprint } from './fingerprint';

test.each([
  [null, ''],
  [undefined, []],
  ['<p></p>', ''],
  ['[]', null],
  [
    { name: 'Pier', taxRate: null, tags: [] },
    { tags: [], name: 'Pier' },
  ],
])('%j holds the same as %j, however it is written', (one, other) => expect(fingerprint(one)).toBe(fingerprint(other)));

test.each([
  [0, null],
  [false, null],
  ['a', 'b'],
  [
    ['a', 'b'],
    ['b', 'a'],
  ],
  [{ a: 'b' }, { b: 'a' }],
])('%j and %j are two things', (one, other) => expect(fingerprint(one)).not.toBe(fingerprint(other)));
