import { type AstExpression, type CallExpression, parse, parseA1Ref, type ReferenceA1, tokenize } from '@borgar/fx';

import { call } from './functions';
import { operator } from './operators';
import { errors, firstOf, type Result, toNumber, toText, type Value } from './values';

/** Where a formula stands, and how it reads other cells. */
export type Scope = {
  sheet: string;
  row: number;
  column: number;
  read: (cells: ReferenceA1, sheet: string) => Result;
};
export type Formula = (scope: Scope) => Result;

function cellsOf(text: string): ReferenceA1 | undefined {
  const target = parseA1Ref(text);
  return target && 'range' in target ? target : undefined;
}

function readCells(text: string): Formula {
  const cells = cellsOf(text);
  return cells ? (scope) => scope.read(cells, scope.sheet) : () => errors.name;
}

/** The cells that lie some rows and columns away from others. */
function moved({ range, ...sheet }: ReferenceA1, [down = 0, right = 0, height, width]: (number | undefined)[]) {
  const [top, left] = [(range.top ?? 0) + down, (range.left ?? 0) + right];
  const bottom = height ? top + height - 1 : (range.bottom ?? 0) + down;
  const end = width ? left + width - 1 : (range.right ?? 0) + right;
  return top >= 0 && left >= 0 ? { ...sheet, range: { ...range, top, left, bottom, right: end } } : undefined;
}

/** Functions that ask for a place, not for what stands there. */
const PLACES: Record<string, (scope: Scope, cells: ReferenceA1 | undefined, args: Formula[]) => Result> = {
  ROW: (scope, cells) => (cells?.range.top ?? scope.row) + 1,
  COLUMN: (scope, cells) => (cells?.range.left ?? scope.column) + 1,
  INDIRECT: (scope, _, [text]) => readCells(toText(firstOf(text?.(scope))))(scope),
  OFFSET: (scope, cells, [, ...steps]) => {
    const wish = steps.map((step) => toNumber(firstOf(step(scope))));
    const target = cells && moved(cells, wish);
    return target ? scope.read(target, scope.sheet) : errors.ref;
  },
};

function compileCall({ callee, arguments: parts }: CallExpression): Formula {
  const name = callee.name.toUpperCase().replace(/^(_XLFN\.|_XLWS\.)+/, ''); // Office files mark newer functions.
  const args = parts.map(compile);
  const place = PLACES[name];
  if (!place)
    return (scope) =>
      call(
        name,
        args.map((arg) => arg(scope)),
      );
  const cells = parts[0]?.type === 'ReferenceIdentifier' ? cellsOf(parts[0].value) : undefined;
  return (scope) => place(scope, cells, args);
}

function compile(node: AstExpression | null): Formula {
  switch (node?.type) {
    case undefined:
      return () => undefined as unknown as Result; // An argument that is left out.
    case 'Literal':
      return () => node.value;
    case 'ErrorLiteral':
      return () => new Error(node.value);
    case 'ReferenceIdentifier':
      return readCells(node.value);
    case 'ArrayExpression': {
      const lines = node.elements.map((line) => line.map(compile));
      return (scope) => lines.map((line) => line.map((part): Value => firstOf(part(scope))));
    }
    case 'UnaryExpression': {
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
    case 'CallExpression':
      return compileCall(node);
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
