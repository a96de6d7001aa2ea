import { expect, test, vi } from 'vitest';

import { burst, decline, double } from '../testing/hardWork';
import { apart } from './apart';

const HARD_WORK = new URL('../testing/hardWork.ts', import.meta.url);

test('work that is done apart gives its result or its refusal, and what is too much for it ends only itself', async () => {
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  const tooMuch = expect(apart(HARD_WORK, burst)(null)).rejects.toMatchObject({ status: 413 });
  await expect(apart(HARD_WORK, decline)('I am a teapot.')).rejects.toMatchObject({
    status: 418,
    message: 'I am a teapot.',
  });
  expect(await Promise.all([1, 2, 3, 4, 5].map(apart(HARD_WORK, double)))).toEqual([2, 4, 6, 8, 10]);
  await tooMuch;
  expect(complain.mock.calls).toEqual([
    [expect.stringContaining('JavaScript heap out of memory')],
    ['“burst” was broken off:', null, 'SIGABRT'],
  ]);
  complain.mockRestore();
});
