import type { SheetCell, Workbook } from '@/shared/sheets';

import { compileFormula, type Formula, type Scope } from './compile';
import { type At, rangeReader } from './ranges';
import { toShown } from './shown';
import {
  asValue,
  errors,
  firstOf,
  isNumber,
  isUnknown,
  type Result,
  type Value,
  valuesOf,
  WrittenNumber,
} from './values';

/** A formula in its cell, and what has come of it this time. */
type Spot = Scope & { cell: SheetCell; formula: Formula; isOpen: boolean; isKept: boolean; result?: Result };

/**
 * Each formula works out those that it reads, and so on, which fills the phone's stack when a chain is long. So work that
 * gets too deep is broken off by this signal. The formula it has come to is worked out alone; then the work begins again,
 * finds that one ready and gets further.
 */
class TooDeep {
  constructor(readonly spot: Spot) {}
}

const cycle = () => new Error('#CYCLE!');

type WrittenCell = SheetCell & { v: number; pattern: string };
const isWritten = (cell?: SheetCell): cell is WrittenCell => typeof cell?.v === 'number' && Boolean(cell.pattern);

/** Cells are never changed but replaced, so that a formula is read once, however often it is worked out. */
const spots = new WeakMap<SheetCell, Spot>();

/** So many formulas call on each other directly: each takes some room on the phone's stack. */
const DEPTH = 40;
/** What the star behind a value means. */
export const KEPT = '* As it came with the file: this formula can’t be worked out here.';

type Calculation = {
  /** The text that a cell shows, with a star where it was kept from a file. */
  textAt: At<string>;
  /** What else people must know of it: its value was kept from a file, or it is the first one of a list. */
  noteAt: At<'kept' | 'list' | undefined>;
};

/** Works out a workbook, each formula when it is first asked for. After a change, start anew. */
export function calculate(workbook: Workbook): Calculation {
  const { sheets } = workbook;
  /** The formulas that are being worked out, each for the one before it. */
  const open: Spot[] = [];

  /** A cell that a file brought keeps how its numbers are written, and its value where its formula is unknown here. */
  function inCell(result: Result, spot: Spot): Result {
    const { v, pattern } = spot.cell;
    spot.isKept = isUnknown(firstOf(result)) && (v ?? '') !== '';
    const value = spot.isKept ? asValue(v) : result;
    return pattern && isNumber(value) ? new WrittenNumber(Number(value), pattern) : value;
  }

  function work(spot: Spot): Result {
    if (spot.result !== undefined) return spot.result;
    if (spot.isOpen) return cycle();
    if (open.length === DEPTH) throw new TooDeep(spot);
    spot.isOpen = true;
    open.push(spot);
    spot.result = inCell(spot.formula(spot), spot);
    open.pop();
    spot.isOpen = false;
    return spot.result;
  }

  /** Most long chains run down a sheet: from its top, each formula finds ready what it needs. */
  const workedDown = new Set<string>();
  function workDown(sheet: string) {
    workedDown.add(sheet);
    for (const [row, cells] of Object.entries(sheets[sheet]?.cellData ?? {}))
      for (const column in cells) if (cells[column]?.f) valueAt(sheet, Number(row), Number(column));
  }

  /** Other chains longer than that are worked out from their far end. */
  function settle(spot: Spot): Result {
    const waiting = [spot];
    for (let next = waiting.at(-1); next; next = waiting.at(-1))
      try {
        work(next);
        waiting.pop();
      } catch (signal) {
        for (const left of open.splice(0)) left.isOpen = false;
        const far = signal instanceof TooDeep ? signal.spot : undefined;
        if (!far) next.result = errors.value;
        else if (!workedDown.has(far.sheet)) workDown(far.sheet);
        else if (waiting.includes(far)) far.result = cycle();
        else waiting.push(far);
      }
    return spot.result ?? null;
  }

  function resultAt(sheet: string, row: number, column: number): Result {
    const cell = sheets[sheet]?.cellData[row]?.[column];
    if (!cell?.f) return isWritten(cell) ? new WrittenNumber(cell.v, cell.pattern) : asValue(cell?.v);
    let spot = spots.get(cell);
    if (spot?.read !== read) {
      const fresh = { cell, sheet, row, column, read, isOpen: false, isKept: false, result: undefined };
      spot = Object.assign(spot ?? { formula: compileFormula(cell.f) }, fresh);
      spots.set(cell, spot);
    }
    return open.length > 0 ? work(spot) : settle(spot);
  }
  const valueAt: At<Value> = (...place) => firstOf(resultAt(...place));
  const read = rangeReader(workbook, valueAt);

  return {
    textAt: (sheet, row, column) => {
      const cell = sheets[sheet]?.cellData[row]?.[column] ?? {};
      if (!cell.f && typeof cell.v !== 'number') return String(cell.v ?? '');
      return toShown(resultAt(sheet, row, column)) + (spots.get(cell)?.isKept ? '*' : '');
    },
    noteAt: (sheet, row, column) => {
      const cell = sheets[sheet]?.cellData[row]?.[column];
      if (!cell?.f) return undefined;
      if (valuesOf(resultAt(sheet, row, column)).length > 1) return 'list';
      return spots.get(cell)?.isKept ? 'kept' : undefined;
    },
  };
}
