import { expect, test } from 'vitest';

import { rowsInView } from './rowsInView';

const items = Array.from({ length: 100 }, (_, index) => ({ id: `${index}` }));
const heights = new Map(items.map(({ id }) => [id, 10]));

test.each([
  ['the top', 0, { first: 0, end: 20, above: 0, below: 800 }],
  ['the middle', 500, { first: 40, end: 70, above: 400, below: 300 }],
  ['the end', 900, { first: 80, end: 100, above: 800, below: 0 }],
])('at %s, a screenful is drawn on either side', (_, top, rows) =>
  expect(rowsInView(items, heights, { top, height: 100 })).toEqual(rows),
);

test('rows that were never drawn count like the others', () =>
  expect(rowsInView(items, new Map([['0', 50]]), { top: 0, height: 100 })).toMatchObject({ end: 4, below: 96 * 50 }));
