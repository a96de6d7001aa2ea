import { expect, test } from 'vitest';

import { readSegment, withTags } from './segments';

test.each([
  ['', [], false],
  ['{', [], false],
  ['null', [], false],
  ['{"status":"subscribed"}', [], true],
  [withTags([]), [], false],
  [withTags(['vip', 'tasting']), ['vip', 'tasting'], true],
])('%s', (stored, tags, hasFilter) => expect(readSegment(stored)).toEqual({ tags, hasFilter }));
