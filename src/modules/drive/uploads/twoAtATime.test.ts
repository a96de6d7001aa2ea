import { expect, test } from 'vitest';

import { twoAtATime } from './twoAtATime';

test('two files are on their way at a time, in the order in which they were chosen', async () => {
  const events: string[] = [];
  const ends = new Map<string, () => void>();
  const all = twoAtATime(['a', 'b', 'c', 'd'], async (name) => {
    events.push(name);
    await new Promise<void>((end) => ends.set(name, end));
    events.push(`${name} done`);
  });
  const finish = async (name: string) => {
    ends.get(name)?.();
    await Promise.resolve();
    await Promise.resolve();
  };
  for (const name of ['b', 'a', 'c', 'd']) await finish(name);
  await all;
  expect(events).toEqual(['a', 'b', 'b done', 'c', 'a done', 'd', 'c done', 'd done']);
});
