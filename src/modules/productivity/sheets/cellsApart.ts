import { isSame } from '@/shared/basics/isSame';
import { type Fields, isFields } from '@/shared/basics/looseFields';
import type { Workbook } from '@/shared/sheets';

/** How deep a cell lies in a workbook: in its sheets, one of them, the cells there, a row, and a column. */
const DEPTH = 5;

function apart(states: unknown[], depth: number): unknown[] {
  if (depth === 0 || !states.every(isFields)) return states;
  const kept = states.map((): Fields => ({}));
  for (const name of Object.keys(Object.assign({}, ...states))) {
    const [first, ...others] = states.map((state) => state[name]);
    if (others.every((other) => other === first || isSame(other, first))) continue;
    for (const [at, value] of apart([first, ...others], depth - 1).entries())
      Object.assign(kept[at] ?? {}, { [name]: value });
  }
  return kept;
}

/** States of a workbook without all that they have in common, which is enough to merge them with another one. */
export const cellsApart = (...states: Workbook[]) => apart(states, DEPTH) as Workbook[];
