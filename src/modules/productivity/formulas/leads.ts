import type { ReferenceA1 } from '@borgar/fx';

import { cellName } from '@/shared/workbook';

import type { At, Read } from './ranges';
import { cellsOf, isName, moved, NAMED, numbered, ownCell } from './references';
import { errors, firstOf, isTrue, numberOf, type Result, toText, type Value } from './values';

/** The place of a formula, and how it reads other cells. */
export type Scope = {
  sheet: string;
  row: number;
  column: number;
  read: Read;
  /** The value of a single cell, which most formulas ask for. */
  valueAt: At<Value>;
  /** The names that LET has given. */
  names?: Map<string, Result>;
};
export type Formula = (scope: Scope) => Result;

/** Functions that lead from one reference to another. */
export const LEADS: Record<
  string,
  (scope: Scope, cells: ReferenceA1 | undefined, args: Formula[]) => ReferenceA1 | undefined
> = {
  INDIRECT: (scope, _, [text, isLettered]) => {
    const address = toText(firstOf(text?.(scope)));
    const isNumbered = isLettered && !isTrue(isLettered(scope));
    const lettered = (_: string, row: string, column: string) => cellName(Number(row) - 1, Number(column) - 1);
    const cells = cellsOf(isNumbered ? address.replace(/R(\d+)C(\d+)/gi, lettered) : address);
    return cells ?? (isName(address) ? NAMED : undefined);
  },
  OFFSET: (scope, cells, [, ...steps]) => {
    // An omitted size stays as it is, but no cells have no height.
    const wish = steps
      .map((step) => step(scope))
      .map((size) => (size === null ? undefined : Math.trunc(numberOf(size))));
    return cells && !wish.includes(0, 2) ? moved(cells, wish) : undefined;
  },
  INDEX: (scope, cells, [, ...places]) => {
    const [row = 0, column = 0] = places.map((place) => Math.trunc(numberOf(place(scope))));
    const isLine = places.length === 1 && cells?.range.top === (cells?.range.bottom ?? -1);
    const [down, right] = isLine ? [0, row] : [row, column];
    return cells && moved(cells, [Math.max(0, down - 1), Math.max(0, right - 1), down && 1, right && 1]);
  },
};

/** Functions that ask for a reference, not for its values. */
export const PLACES: Record<string, (scope: Scope, cells: ReferenceA1 | undefined, args: Formula[]) => Result> = {
  ROW: (scope, cells, args) => {
    if (!cells) return args.length > 0 ? errors.name : scope.row + 1;
    return numbered(cells.range.top, cells.range.bottom).map((row) => [row]);
  },
  COLUMN: (scope, cells, args) => {
    if (!cells) return args.length > 0 ? errors.name : scope.column + 1;
    return [numbered(cells.range.left, cells.range.right)];
  },
  SINGLE: (scope, cells, [value]) => {
    if (!cells) return firstOf(value?.(scope));
    const own = ownCell(scope, cells);
    return own ? scope.read(own, scope.sheet) : errors.value;
  },
  FORMULATEXT: (scope, cells) => (cells ? scope.read(cells, scope.sheet, 'formula') : errors.na),
  ISFORMULA: (scope, cells) => (cells ? typeof scope.read(cells, scope.sheet, 'formula') === 'string' : errors.value),
  ISREF: (_, cells) => Boolean(cells),
  ANCHORARRAY: (scope, cells) => (cells ? scope.read(cells, scope.sheet, 'list') : errors.ref),
};
