import { expect, test } from 'vitest';

import { updateNoteSchema } from './notes.rules';

test.each([
  [' Lamps ', 'Lamps'],
  ['two words', 'Use letters, numbers, and hyphens.'],
  ['-lamps', 'Use letters, numbers, and hyphens.'],
  [' ', 'Use letters, numbers, and hyphens.'],
])('the tag %j gives %j', (tag, result) => {
  const { data, error } = updateNoteSchema.safeParse({ tags: [tag] });
  expect(data?.tags?.[0] ?? error?.issues[0]?.message).toBe(result);
});
