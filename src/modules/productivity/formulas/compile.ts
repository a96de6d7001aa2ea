import { type AstExpression, type CallExpression, parse, type ReferenceA1, tokenize } from '@borgar/fx';

import { call } from './functions';
import { operator } from './operators';
import type { Read } from './ranges';
import { asLarge, cellsOf, moved, numbered, ownCell } from './references';
import { errors, firstOf, numberOf, type Result, toNumber, toText, type Value } from './values';

/** Where a formula stands, and how it reads other cells. */
export type Scope = {
  sheet: string;
  row: number;
  column: number;
  read: Read;
  /** What LET has given a name. */
  names?: Map<string, Result>;
};
export type Formula = (scope: Scope) => Result;

const readCells =
  (cells: ReferenceA1, withoutSubtotals?: boolean): Formula =>
  (scope) =>
    scope.read(cells, scope.sheet, withoutSubtotals);

/** Cells, or what LET has given this name. */
function refer(text: string): Formula {
  const cells = cellsOf(text);
  return cells ? readCells(cells) : (scope) => scope.names?.get(text.toLowerCase()) ?? errors.name;
}

/** Functions that ask for a place, not for what stands there. */
const PLACES: Record<string, (scope: Scope, cells: ReferenceA1 | undefined, args: Formula[]) => Result> = {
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
  INDIRECT: (scope, _, [text]) => refer(toText(firstOf(text?.(scope))))(scope),
  OFFSET: (scope, cells, [, ...steps]) => {
    const wish = steps.map((step) => numberOf(step(scope)));
    const target = cells && moved(cells, wish);
    return target ? scope.read(target, scope.sheet) : errors.ref;
  },
};

const placeOf = (part?: AstExpression | null) =>
  part?.type === 'ReferenceIdentifier' ? cellsOf(part.value) : undefined;

function compileCall(callee: string, parts: CallExpression['arguments']): Formula {
  const name = callee.toUpperCase().replace(/^(_XLFN\.|_XLWS\.)+/, ''); // Office files mark newer functions.
  // An argument that is left out counts as a blank cell, and as 0 where it is the answer.
  const args = parts.map((part) => (part || !/^(IF|CHOOSE|SWITCH)/.test(name) ? compile(part) : () => 0));
  const places = parts.map(placeOf);
  const [searched, , summed] = places;
  if (name === 'SUBTOTAL') for (const [at, cells] of places.entries()) if (cells) args[at] = readCells(cells, true);
  if (/^(SUM|AVERAGE)IF$/.test(name) && searched && summed) args[2] = readCells(asLarge(summed, searched));
  // In a range a text is passed over. In its place, as in SUM("B1:B3"), it is a mistake.
  if (/^(SUM|AVERAGE|MIN|MAX|PRODUCT)$/.test(name))
    for (const [at, part] of parts.entries())
      if (part?.type === 'Literal' && Number.isNaN(toNumber(part.value))) args[at] = () => errors.value;
  const place = PLACES[name];
  if (!place)
    return (scope) =>
      call(
        name,
        args.map((arg) => arg(scope)),
      );
  return (scope) => place(scope, searched, args);
}

function compile(node: AstExpression | null): Formula {
  switch (node?.type) {
    case undefined:
      return () => null;
    case 'Literal':
      return () => node.value;
    case 'ErrorLiteral':
      return () => new Error(node.value);
    case 'ReferenceIdentifier':
      return refer(node.value);
    case 'ArrayExpression': {
      const lines = node.elements.map((line) => line.map(compile));
      return (scope) => lines.map((line) => line.map((part): Value => firstOf(part(scope))));
    }
    case 'UnaryExpression': {
      if (node.operator === '@') return compileCall('SINGLE', node.arguments);
      const [side = () => null] = node.arguments.map(compile);
      const work = operator(node.operator === '%' ? '/' : '-');
      if (node.operator === '%') return (scope) => work(side(scope), 100);
      return node.operator === '-' ? (scope) => work(0, side(scope)) : side;
    }
    case 'BinaryExpression': {
      const [a, b] = node.arguments.map(compile) as [Formula, Formula];
      const work = operator(node.operator);
      return (scope) => work(a(scope), b(scope));
    }
    case 'LetExpression': {
      const parts = node.declarations.map(({ id, init }) => [id.name.toLowerCase(), compile(init)] as const);
      const body = compile(node.body);
      return (scope) => {
        const names = new Map(scope.names);
        for (const [name, part] of parts) names.set(name, part({ ...scope, names }));
        return body({ ...scope, names });
      };
    }
    case 'CallExpression':
      return compileCall(node.callee.name, node.arguments);
    default:
      return () => errors.name;
  }
}

/** As long as formulas are in other programs. */
const LONGEST = 8192;

/** Makes a formula ready to be worked out, here or in another cell. */
export function compileFormula(text: string): Formula {
  if (text.length > LONGEST) return () => errors.error;
  try {
    return compile(parse(tokenize(text)));
  } catch {
    return () => errors.error;
  }
}
