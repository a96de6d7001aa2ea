import { parseA1Ref, stringifyTokens, tokenize, tokenTypes } from '@borgar/fx';
import * as library from '@formulajs/formulajs';

import { takesRange } from '@/shared/formulaRanges';

/** Functions that look at a cell's place, or may give one. */
const ASKS_PLACE =
  /^(ROW|COLUMN|OFFSET|CELL|AREAS|ISREF|SHEET|FORMULATEXT|ISFORMULA|SINGLE|ANCHORARRAY|LET|LAMBDA|MAP|REDUCE|SCAN|BYROW|BYCOL|GETPIVOTDATA|FORECAST\.ETS.*|CUBE.*)$/;

/** Whether a function is people's own, written for their program. It may want all cells. */
const isOwn = (name: string) => name !== '' && !(name.replace(/\..*/, '') in library);

/** Whether a range is part of one column or of one row. */
function isLine(text: string) {
  const target = parseA1Ref(text);
  if (!target || !('range' in target)) return false;
  const { top, left, bottom, right } = target.range;
  const isOne = (first?: number | null, last?: number | null) => typeof first === 'number' && first === last;
  return isOne(left, right) !== isOne(top, bottom);
}

/**
 * In "=B2:B9*C2:C9", and in "=Price*Qty" for the same columns, other programs take the cells of the formula's own row,
 * unless it is an array formula. Here "@" says so.
 */
export function withOwnCells(formula: string) {
  /** The functions around a token, and which of their arguments it belongs to. */
  const around: { name: string; place: number }[] = [];
  let called = '';
  const tokens = tokenize(formula, { mergeRefs: true }).map((token) => {
    const { type, value } = token;
    if (value === '(') around.push({ name: called, place: 0 });
    if (value === ')') around.pop();
    if (value === ',') for (const inner of around.slice(-1)) inner.place++;
    called = type === tokenTypes.FUNCTION ? value.toUpperCase().replace(/^(_XLFN\.|_XLWS\.)+/, '') : '';
    const isReference = type === tokenTypes.REF_RANGE || type === tokenTypes.REF_BEAM;
    const isSingle = around.every(
      ({ name, place }) => !takesRange(name, place) && !ASKS_PLACE.test(name) && !isOwn(name),
    );
    return isReference && isSingle && isLine(value) ? { ...token, value: `@${value}` } : token;
  });
  return stringifyTokens(tokens);
}
