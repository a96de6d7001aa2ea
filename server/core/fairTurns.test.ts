import { setImmediate } from 'node:timers/promises';

import { expect, test } from 'vitest';

import { fairTurns } from './fairTurns';

test('whoever asks for much waits, and others come in between', async () => {
  const inFairTurn = fairTurns({ atOnce: 2, each: 1 });
  const begun: string[] = [];
  const work = (who: string) =>
    inFairTurn(who, async () => {
      begun.push(who);
      await setImmediate();
      if (who === 'kim') throw new Error('Kim has mistyped.');
    }).catch(() => {});
  const all = ['eve', 'eve', 'eve', 'kim', 'lee'].map(work);
  expect(begun).toEqual([]);
  await setImmediate();
  expect(begun).toEqual(['eve', 'kim']);
  await Promise.all(all);
  expect(begun.slice(2).toSorted()).toEqual(['eve', 'eve', 'lee']);
});

test('where one is served at a time, people come by turns', async () => {
  const inFairTurn = fairTurns({ atOnce: 1, each: 1 });
  const begun: string[] = [];
  await Promise.all(
    ['eve', 'eve', 'eve', 'kim', 'kim', 'lee'].map((who) => inFairTurn(who, async () => begun.push(who))),
  );
  expect(begun).toEqual(['eve', 'kim', 'lee', 'eve', 'kim', 'eve']);
});
