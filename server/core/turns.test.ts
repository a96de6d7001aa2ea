import { setImmediate } from 'node:timers/promises';

import { expect, test } from 'vitest';

import { turn } from './turns';

test('whoever asks for much waits for it: another organisation goes first, and then a colleague', async () => {
  const done: string[] = [];
  const ask = async (orgId: string, id: string) => {
    await turn({ orgId, id });
    done.push(id);
  };
  const all = ['eve', 'eve', 'eve', 'kim', 'lee'].map((id) => ask('a', id));
  await setImmediate();
  all.push(ask('b', 'sam'), ask('b', 'sam'));
  await Promise.all(all);
  expect(done).toEqual(['eve', 'kim', 'sam', 'lee', 'sam', 'eve', 'eve']);
});
