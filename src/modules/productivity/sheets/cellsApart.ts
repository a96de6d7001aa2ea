import { isSame } from '@/shared/isSame';
import { type Fields, isFields } from '@/shared/looseFields';
import type { Workbook } from '@/shared/sheets';

/** How deep a cell lies in a workbook: in its sheets, one of them, the cells there, a row, and a column. */
const DEPTH = 5;

function apart(one: unknown, other: unknown, depth: number): [unknown, unknown] {
  if (depth === 0 || !isFields(one) || !isFields(other)) return [one, other];
  const [before, own]: [Fields, Fields] = [{}, {}];
  for (const name of Object.keys({ ...one, ...other }))
    if (one[name] !== other[name] && !isSame(one[name], other[name]))
      [before[name], own[name]] = apart(one[name], other[name], depth - 1);
  return [before, own];
}

/** Two states of a workbook without all that they have alike, which is enough to bring them together with a third one. */
export const cellsApart = (before: Workbook, own: Workbook) => apart(before, own, DEPTH) as [Workbook, Workbook];
