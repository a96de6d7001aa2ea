import { type AstExpression, type CallExpression, parse, type ReferenceA1, tokenize } from '@borgar/fx';

import { seesRanges } from '@/shared/formulaRanges';

import { call, isKnown } from './functions';
import { type Formula, LEADS, PLACES, type Scope } from './leads';
import { operator } from './operators';
import type { Read } from './ranges';
import { asLarge, cellsOf, shared, spanned } from './references';
import { eachCell, MOST_CALLS, partAt } from './spreading';
import { errors, firstOf, isTrue, numberOf, type Result, rowsOf, toNumber, type Value, valuesOf } from './values';

const readCells =
  (cells: ReferenceA1, way?: Parameters<Read>[2]): Formula =>
  (scope) =>
    scope.read(cells, scope.sheet, way);

/** A reference: to cells, or to a name that LET has given. */
function refer(text: string): Formula {
  const cells = cellsOf(text);
  const { top, left, bottom, right } = cells?.range ?? {};
  if (
    !cells?.context?.length &&
    typeof top === 'number' &&
    typeof left === 'number' &&
    top === bottom &&
    left === right
  )
    return (scope) => scope.valueAt(scope.sheet, top, left);
  const name = text.toLowerCase();
  return cells ? readCells(cells) : ({ names }) => (names?.has(name) ? (names.get(name) ?? null) : errors.name);
}

/** Finds the cells to which a part of a formula leads, if it does. */
type Lead = (scope: Scope) => ReferenceA1 | undefined;

function leadOf(part?: AstExpression | null): Lead | undefined {
  if (part?.type === 'ReferenceIdentifier') {
    const cells = cellsOf(part.value);
    return cells && (() => cells);
  }
  if (part?.type === 'BinaryExpression' && JOINTS[part.operator]) {
    const [one, other] = part.arguments.map(leadOf);
    const join = JOINTS[part.operator];
    return (scope) => {
      const [a, b] = [one?.(scope), other?.(scope)];
      return a && b && join?.(a, b);
    };
  }
  if (part?.type !== 'CallExpression' || part.callee.type !== 'Identifier') return undefined;
  const lead = LEADS[part.callee.name.toUpperCase()];
  if (!lead) return undefined;
  const from = leadOf(part.arguments[0]);
  const args = part.arguments.map(compile);
  return (scope) => lead(scope, from?.(scope), args);
}

const JOINTS: Record<string, (one: ReferenceA1, other: ReferenceA1) => ReferenceA1 | undefined> = {
  ':': spanned,
  ' ': shared,
};

/** Which argument is chosen by the first one, in functions that decide. */
const CHOICES: Record<string, (first: Value) => number> = {
  IF: (test) => (isTrue(test) ? 1 : 2),
  IFERROR: (value) => (value instanceof Error ? 1 : 0),
  IFNA: (value) => (value instanceof Error ? 1 : 0),
  CHOOSE: (place) => Math.trunc(numberOf(place)),
};

const isList = (part?: AstExpression | null) => part?.type === 'UnaryExpression' && part.operator === '#';

/** The formula's own part of a list that stands in another cell: both belong to the area that the list fills. */
const ownPart =
  (part?: AstExpression | null): Formula =>
  (scope) => {
    const [from] = isList(part) && part?.type === 'UnaryExpression' ? part.arguments.map(leadOf) : [];
    const cells = from?.(scope);
    if (!cells) return errors.ref;
    const { top, left } = cells.range;
    return partAt(rowsOf(scope.read(cells, scope.sheet, 'list')), scope.row - (top ?? 0), scope.column - (left ?? 0));
  };

/** Functions that take one range at a time. */
const TAKES_RANGE = /^((SUM|COUNT|AVERAGE|MAX|MIN)IFS?|COUNTBLANK|SUBTOTAL)$/;
/** A prefix for names of steps, since no name that people give begins so. */
const STEP = '§';

/**
 * INDIRECT and OFFSET may be given lists, such as the names of twelve sheets, and lead to as many ranges. Then a function
 * that takes one range gives as many results.
 */
function compileThrough(name: string, parts: CallExpression['arguments']): Formula | undefined {
  const steps: Formula[] = [];
  const asStep = (part: AstExpression): AstExpression => {
    const isLeftOut = !part || (part.type === 'ReferenceIdentifier' && part.value.startsWith(STEP));
    return isLeftOut
      ? part
      : { type: 'ReferenceIdentifier', kind: 'name', value: `${STEP}${steps.push(compile(part))}` };
  };
  const stepwise = parts.map((part): AstExpression => {
    const first =
      part?.type === 'CallExpression' ? { INDIRECT: 0, OFFSET: 1 }[part.callee.name.toUpperCase()] : undefined;
    if (part?.type !== 'CallExpression' || first === undefined) return part;
    return { ...part, arguments: part.arguments.map((arg, at) => (at < first ? arg : asStep(arg))) };
  });
  if (steps.length === 0) return undefined;
  const formula = compileCall(name, stepwise);
  return (scope) => {
    const lists = steps.map((step) => step(scope));
    const workWith = (...values: Result[]) =>
      formula({
        ...scope,
        names: new Map([...(scope.names ?? []), ...values.map((one, at) => [`${STEP}${at + 1}`, one] as const)]),
      });
    if (!lists.some((list) => valuesOf(list).length > 1)) return workWith(...lists);
    return eachCell(lists, (...values) => firstOf(workWith(...values)), MOST_CALLS);
  };
}

function compileCall(callee: string, parts: CallExpression['arguments']): Formula {
  const name = callee.toUpperCase().replace(/^(_XLFN\.|_XLWS\.)+/, ''); // Office files write a prefix before newer functions.
  if (name === 'SINGLE' && isList(parts[0])) return ownPart(parts[0]);
  const through = TAKES_RANGE.test(name) && compileThrough(name, parts);
  if (through) return through;
  // An omitted argument counts as a blank cell, and as 0 where it is the answer.
  const args = parts.map((part) => (part || !/^(IF|CHOOSE|SWITCH)/.test(name) ? compile(part) : () => 0));
  const places = parts.map((part) => (part?.type === 'ReferenceIdentifier' ? cellsOf(part.value) : undefined));
  const [searched, , summed] = places;
  if (/^(SUM|AVERAGE)IF$/.test(name) && searched && summed) args[2] = readCells(asLarge(summed, searched));
  const isPartial = name === 'SUBTOTAL' || name === 'AGGREGATE';
  for (const [at, cells] of places.entries())
    if (cells && seesRanges(name))
      args[at] = (scope) => rowsOf(scope.read(cells, scope.sheet, isPartial ? 'no subtotals' : undefined));
  if (/^(SUM|AVERAGE|MIN|MAX|PRODUCT)$/.test(name))
    for (const [at, part] of parts.entries())
      if (part?.type === 'Literal' && Number.isNaN(toNumber(part.value))) args[at] = () => errors.value;
  const [place, lead] = [PLACES[name], LEADS[name]];
  const from = place || lead ? leadOf(parts[0]) : undefined;
  if (place) return (scope) => place(scope, from?.(scope), args);
  if (lead && name !== 'INDEX')
    return (scope) => {
      const cells = lead(scope, from?.(scope), args);
      return cells ? scope.read(cells, scope.sheet) : errors.ref;
    };
  if (!isKnown(name)) return () => errors.name;
  const chosenBy = CHOICES[name];
  return (scope) => {
    const first = args[0]?.(scope) ?? null;
    // Only the chosen argument is worked out: others may take long, or lead in a circle.
    const wanted = chosenBy && !Array.isArray(first) ? chosenBy(first) : undefined;
    const given = args.map((arg, at) => (at === 0 ? first : wanted === undefined || wanted === at ? arg(scope) : null));
    return call(name, given);
  };
}

/** Compiled parts, each made once, though it may be needed as a value and as a reference. */
const made = new WeakMap<AstExpression, Formula>();
function compile(node: AstExpression | null): Formula {
  if (!node) return () => null;
  const formula = made.get(node) ?? compilePart(node);
  made.set(node, formula);
  return formula;
}

function compilePart(node: AstExpression): Formula {
  switch (node.type) {
    case 'Literal': {
      const { value } = node;
      return () => value;
    }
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
      if (node.operator === '#') return compileCall('ANCHORARRAY', node.arguments);
      const [side = () => null] = node.arguments.map(compile);
      const work = operator(node.operator === '%' ? '/' : '-');
      if (node.operator === '%') return (scope) => work(side(scope), 100);
      return node.operator === '-' ? (scope) => work(0, side(scope)) : side;
    }
    case 'BinaryExpression': {
      if (JOINTS[node.operator]) {
        const lead = leadOf(node);
        return (scope) => {
          const cells = lead?.(scope);
          return cells ? scope.read(cells, scope.sheet) : errors.nil;
        };
      }
      const [a, b] = node.arguments.map(compile) as [Formula, Formula];
      if (node.operator === ',') return (scope) => [a, b].flatMap((side) => valuesOf(side(scope)).map((one) => [one]));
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

/** The longest formula, as in other programs. */
const LONGEST = 8192;

/** Compiles a formula, to be worked out here or in another cell. */
export function compileFormula(text: string): Formula {
  if (text.length > LONGEST) return () => errors.error;
  try {
    return compile(parse(tokenize(text)));
  } catch {
    return () => errors.error;
  }
}
