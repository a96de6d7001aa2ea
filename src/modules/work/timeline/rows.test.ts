import { expect, test } from 'vitest';

import type { Bar } from './bars';
import { rowsToDraw } from './rows';

const bars = Array.from({ length: 1000 }, (_, index) => ({ id: `${index}` }) as Bar);

test.each([0, 20_000, 40_000])('with the page at %i, few rows are drawn, and each where it is among all', (top) => {
  const { before, current } = rowsToDraw(bars, 500, 50, { top, height: 800 });
  expect(before.length + current.length).toBeLessThan(60);
  let end = 0;
  for (const { bar, place } of [...before, ...current]) {
    end += place.marginTop + place.height;
    // The dates stand over the first row, over each eighth one, and again where the present begins.
    const count = Number(bar.id) + 1;
    const lines = count <= 500 ? Math.ceil(count / 8) : Math.ceil(500 / 8) + Math.ceil((count - 500) / 8);
    expect(end).toBe(50 * count + 24 * lines);
  }
});
