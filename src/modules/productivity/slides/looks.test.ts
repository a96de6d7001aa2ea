import { expect, test } from 'vitest';

import { blankSlide } from '@/shared/slideDecks';

import { SHOW, STAGE } from './looks';

test.each([
  ['#0f172a', '#ffffff', '#ffffff'],
  ['#14532d', '#ffffff', '#ffffff'],
  ['#fff', '#0f172a', '#0f172a'],
  ['#fde68a', '#0f172a', '#0f172a'],
  ['white', '#0f172a', '#ffffff'],
])('on a slide of the colour %s a text can be read', (value, edited, shown) => {
  const slide = { ...blankSlide(), background: { type: 'color', value } as const };
  expect([STAGE.ink(slide), SHOW.ink(slide)]).toEqual([edited, shown]);
});
