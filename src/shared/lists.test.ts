import { expect, test } from 'vitest';

import { rebased } from './lists';

test.each([
  ['what others have added and taken out stays so', 'ab', 'abc', 'bx', 'bxc'],
  ['what was taken out goes, though others have added to the list', 'ab', 'a', 'abx', 'ax'],
  ['both may have done the same', 'ab', 'bc', 'bc', 'bc'],
])('%s', (_, before, after, present, result) =>
  expect(rebased([...present], [...before], [...after]).join('')).toBe(result),
);
