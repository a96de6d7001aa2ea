import { expect, test } from 'vitest';

import { differencesOf } from './differences';

test('two long texts are compared in a moment, and what both have in common is found', () => {
  let last = 1;
  const any = () => {
    last = (last * 48_271) % 2_147_483_647;
    return `word${last % 500}`;
  };
  const [before, others] = [0, 1].map(() => Array.from({ length: 60_000 }, any)) as [string[], string[]];
  const chapter = Array.from({ length: 100 }, (_, at) => `lamp${at}`);
  const after = [...others, ...chapter, 'new', 'end'];
  const was = [...before, ...chapter, 'end'];
  const differences = differencesOf(was, after);
  expect(differences.at(-1)).toEqual({ from: 60_100, gone: 0, at: 60_100, come: 1 });
  const turned = [...was];
  for (const { from, gone, at, come } of differences.reverse())
    turned.splice(from, gone, ...after.slice(at, at + come));
  expect(turned).toEqual(after);

  const corrected = before.map((word, at) => (at % 10 ? word : 'new'));
  expect(differencesOf(before, corrected).reduce((sum, { gone }) => sum + gone, 0)).toBe(6000);
});
