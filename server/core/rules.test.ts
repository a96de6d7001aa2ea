/*
 * Checks in which words accept refuses a value that breaks a zod rule: it throws, and its details
 * list each issue with the path of its field.
 */
import { expect, test } from 'vitest';
import { z } from 'zod';

import { accept } from './rules';

// An empty text and an absent one read the same, and a limit of 1 takes the singular. The last
// message is zod's own.
test.each([
  [z.object({ a: z.number().max(5) }), { a: 6 }, 'Use a number of at most 5'],
  [z.object({ a: z.string().max(1) }), { a: 'ab' }, 'Use at most 1 character'],
  [z.object({ a: z.array(z.string()).min(2) }), { a: [] }, 'Use at least 2 entries'],
  [z.object({ a: z.string().min(1) }), { a: '' }, 'This is missing'],
  [z.object({ a: z.string() }), {}, 'This is missing'],
  [z.object({ a: z.enum(['b']) }), { a: 'c' }, 'This is none of the choices'],
  [z.object({ a: z.email() }), { a: 'c' }, 'Invalid email address'],
])('what a rule has no words for is said in plain ones (%#)', (rule, value, message) => {
  expect(() => accept(rule, value)).toThrow(
    expect.objectContaining({ details: { issues: [{ path: ['a'], message }] } }),
  );
});

test('people read what is wrong, never a pattern', () => {
  // Only the second pattern brings its own message, which must win over the general one. Both
  // issues come from a single call.
  const rule = z.object({ slug: z.string().regex(/^[a-z]+$/), day: z.string().regex(/^\d+$/, 'Write a day') });
  expect(() => accept(rule, { slug: 'A', day: 'x' })).toThrow(
    expect.objectContaining({
      details: {
        issues: [
          { path: ['slug'], message: 'This is not written as expected' },
          { path: ['day'], message: 'Write a day' },
        ],
      },
    }),
  );
});
