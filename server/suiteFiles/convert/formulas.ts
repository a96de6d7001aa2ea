/*
 * Rewrites formulas so that defined names and references into tables become plain cell references.
 * The workbook's names go into a map once; the returned function then splits a formula into
 * tokens, swaps those it can resolve as seen from the formula's own cell, and repeats this, since
 * a replacement may hold further names. Rows and columns count from 0.
 */
import {
  parseA1Range,
  parseA1Ref,
  parseStructRef,
  stringifyA1Ref,
  stringifyTokens,
  tokenize,
  tokenTypes,
  translateFormulaToA1,
  translateFormulaToR1C1,
} from '@borgar/fx';
import type { convertBinary } from '@borgar/xlsx-convert';

import { cellName } from '@/shared/workbook';

type Book = Pick<Awaited<ReturnType<typeof convertBinary>>, 'names' | 'tables'>;
type Table = NonNullable<Book['tables']>[number];
type CellAddress = { sheet: string; row: number; column: number };

/** The longest formula, as in other programs, and how deep names may stand for further names. */
const [LONGEST, DEEPEST] = [8192, 4];

const isSame = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/**
 * Both ends of each pair belong to the area. For "A1:C5" with one header row and one totals row,
 * the data are rows 1 to 3 and the totals are row 4.
 */
function areaOf({ ref, headerRowCount = 1, totalsRowCount = 0 }: Table) {
  const range = parseA1Range(ref);
  const [top, left, bottom, right] = [range?.top ?? 0, range?.left ?? 0, range?.bottom ?? 0, range?.right ?? 0];
  const [first, last] = [top + headerRowCount, bottom - totalsRowCount];
  const rows: Record<string, [number, number]> = {
    all: [top, bottom],
    headers: [top, first - 1],
    data: [first, last],
    totals: [last + 1, bottom],
  };
  return { top, left, bottom, right, rows };
}

/** The cells that are meant by a part of a table, such as "Lamps[[#Headers],[Price]]" or "[@Price]". */
function cellsIn(tables: Table[], text: string, { sheet, row, column }: CellAddress) {
  const { table: name = '', columns = [], sections = [] } = parseStructRef(text) ?? {};
  const holds = (table: Table) => {
    const { top, left, bottom, right } = areaOf(table);
    return table.sheet === sheet && top <= row && row <= bottom && left <= column && column <= right;
  };
  const table = tables.find((one) => (name ? isSame(one.name, name) : holds(one)));
  if (!table) return;
  const { left, right, rows } = areaOf(table);
  const isThisRow = sections.includes('this row');
  const lines = isThisRow ? [row] : (sections.length > 0 ? sections : ['data']).flatMap((one) => rows[one] ?? []);
  // An unknown column gives -1 here and so lands left of the table, which the next line takes as
  // unresolved.
  const places = columns.map((one) => left + table.columns.findIndex((each) => isSame(each.name, one)));
  if (lines.length === 0 || places.some((place) => place < left)) return;
  const sides = places.length > 0 ? places : [left, right];
  return stringifyA1Ref({
    ...(table.sheet !== sheet && { context: [table.sheet] }),
    range: {
      ...{ top: Math.min(...lines), bottom: Math.max(...lines), $top: !isThisRow, $bottom: !isThisRow },
      ...{ left: Math.min(...sides), right: Math.max(...sides), $left: true, $right: true },
    },
  });
}

/**
 * Writes cells in place of names. Other programs name ranges and the columns of tables, and cells have no names here. A
 * name that leads nowhere stays as it is.
 */
export function withoutNames({ names = [], tables = [] }: Book) {
  const keyOf = (name: string, sheet = '') => `${sheet}!${name}`.toLowerCase();
  // Kept relative to A1, so that a name without "$" moves with the cell that uses it: "B1" becomes
  // "D3" in C3.
  const meanings = new Map(
    names.map(({ name, value, scope }) => [keyOf(name, scope), translateFormulaToR1C1(value, 'A1')]),
  );

  function meaningOf(text: string, { sheet, row, column }: CellAddress) {
    const reference = parseA1Ref(text);
    if (!reference || !('name' in reference)) return;
    const { name, context = [] } = reference;
    // A name of the sheet itself goes before one of the whole workbook.
    const meaning = meanings.get(keyOf(name, context[0] ?? sheet)) ?? meanings.get(keyOf(name));
    if (!meaning) return;
    const inCell = translateFormulaToA1(meaning, cellName(row, column));
    // Parentheses keep the order of reckoning: a name for "A1+B1", taken twice, has to become
    // "(A1+B1)*2".
    return parseA1Ref(inCell) ? inCell : `(${inCell})`;
  }

  return (formula: string, place: CellAddress) => {
    let text = formula;
    for (let depth = 0; depth < DEEPEST; depth++) {
      const tokens = tokenize(text, { mergeRefs: true }).map((token) => {
        if (token.type === tokenTypes.REF_NAMED)
          return { ...token, value: meaningOf(token.value, place) ?? token.value };
        if (token.type !== tokenTypes.REF_STRUCT) return token;
        return { ...token, value: cellsIn(tables, token.value, place) ?? token.value };
      });
      const clearer = stringifyTokens(tokens);
      // A pass that grows too long is thrown away, and the text before it stays. Names that mean
      // each other end at the limit of passes.
      if (clearer === text || clearer.length > LONGEST) break;
      text = clearer;
    }
    return text;
  };
}
