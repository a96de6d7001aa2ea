import { expect, test } from 'vitest';
import { z } from 'zod';

import { accept } from './rules';

test('people read what is wrong, never a pattern', () => {
  const rule = z.object({ slug: z.string().regex(/^[a-z]+$/), day: z.string().regex(/^\d+$/, 'Write a day') });
  expect(() => accept(rule, { slug: 'A', day: 'x' })).toThrow(
    expect.objectContaining({
      issues: [
        { path: ['slug'], message: 'This is not written as expected' },
        { path: ['day'], message: 'Write a day' },
      ],
    }),
  );
});
