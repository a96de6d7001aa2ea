/*
 * Checks that bars scale to the largest count, even when all are zero, and that null differs from
 * 0.
 */
import { expect, test } from 'vitest';

import { minutes, shares } from './numbers';

test('bars are measured by the largest', () => {
  expect(shares([3, 1, 0])).toEqual([100, 33, 0]);
  expect(shares([0, 0])).toEqual([0, 0]);
});

test('no average is not an average of nothing', () => expect([minutes(0), minutes(null)]).toEqual(['0 min', '—']));
