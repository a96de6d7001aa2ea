import { expect, test } from 'vitest';

import { submenuHeight } from './submenuHeight';

test.each([
  { menu: 'a long one on a large phone', entries: 20, window: 844, list: 600, height: 374 },
  { menu: 'a long one on a small phone', entries: 20, window: 640, list: 400, height: 286 },
  { menu: 'one that just fits', entries: 9, window: 844, list: 600, height: 405 },
  { menu: 'one without room for itself', entries: 20, window: 320, list: 250, height: undefined },
])('$menu shows all its entries, or half of the next', ({ entries, window, list, height }) => {
  expect(submenuHeight(entries, window, list)).toBe(height);
});
