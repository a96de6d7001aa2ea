import type { SheetCell, Workbook } from '@/shared/sheets';
import { cellName, partOf, typedText } from '@/shared/workbook';

import { compileFormula } from './compile';
import type { Formula, Scope } from './leads';
import { type At, rangeReader } from './ranges';
import { toShown } from './shown';
import {
  CYCLE,
  errors,
  firstOf,
  heldValue,
  isNumber,
  isUnknown,
  type Result,
  rowsOf,
  toText,
  type Value,
  valuesOf,
  WrittenNumber,
} from './values';

/** A formula in its cell, and what has come of it this time. */
type Spot = Scope & {
  cell: SheetCell;
  formula: Formula;
  /** The calculation to which the result belongs. */
  run: object;
  isOpen: boolean;
  isKept: boolean;
  result: Result | undefined;
};

/**
 * A signal that ends work which gets too deep. Each formula works out those that it reads, and so on, which fills the
 * phone's stack when a chain is long. The formula at that depth is worked out alone; then the work begins again, finds
 * that one ready and gets further.
 */
class TooDeep {
  constructor(readonly spot: Spot) {}
}

/** Whether a cell holds a text, whatever that looks like. */
const isText = (cell?: SheetCell): cell is SheetCell & { v: string } =>
  cell?.pattern === '@' && typeof cell.v === 'string';

type WrittenCell = SheetCell & { v: number; pattern: string };
const isWritten = (cell?: SheetCell): cell is WrittenCell => typeof cell?.v === 'number' && Boolean(cell.pattern);

/**
 * A cache of the parsed formulas. Cells are replaced and never changed, so each is parsed once. Its results are kept in
 * the same place: only the latest calculation works there, and an older one that somebody still asks begins anew by
 * itself.
 */
const formulas = new WeakMap<SheetCell, Spot>();
let latest: object | undefined;

const withPattern = (value: Result, { pattern }: SheetCell) =>
  pattern && isNumber(value) ? new WrittenNumber(Number(value), pattern) : value;

/** How many formulas may call each other directly: each takes some room on the phone's stack. */
const DEPTH = 40;
/** For how many milliseconds formulas may keep the app from hearing the person. */
const MOMENT = 100;
/** How many formulas without functions are worked out between two looks at the clock. */
const AT_ONCE = 32;
/** A signal that ends work which takes too long. Finished results stay, and the rest goes on from there. */
const LATER = new Error();
/** What a cell shows until it is worked out. */
const WORKING = '…';

/** What the star behind a value means. */
export const KEPT = '* As it came with the file: this formula can’t be worked out here.';

type Calculation = {
  /** The text that a cell shows, with a star where it was kept from a file. */
  textAt: At<string>;
  /** The value of a cell with all its digits, as a text. */
  valueAt: At<string>;
  /** A remark about a cell: its value was kept from a file, or it is the first one of a list. */
  noteAt: At<'kept' | 'list' | undefined>;
  /** Goes on with the calculation, where something was asked for that is not worked out yet. */
  goOn: () => Calculation | undefined;
};

/**
 * Works out a workbook, each formula when it is first asked for. After a change, start anew. With a limit, what is not
 * ready in time is shown as such: ask again when the app has looked after everything else. What is worked out beside a
 * workbook that is on the screen leaves that one its places.
 */
export function calculate(workbook: Workbook, moment = Infinity, isBeside = false): Calculation {
  const { sheets } = workbook;
  const run = {};
  if (!isBeside) latest = run;
  let spots: WeakMap<SheetCell, Spot> = formulas;
  /** The formulas that are being worked out, each for the one before it. */
  const open: Spot[] = [];

  /**
   * The result as its cell shows it. One that a file brought keeps its number format, and its value where its formula
   * is unknown here.
   */
  function inCell(result: Result, spot: Spot): Result {
    const { v } = spot.cell;
    const first = firstOf(result);
    spot.isKept = first instanceof Error && isUnknown(first) && (v ?? null) !== null;
    return withPattern(spot.isKept ? heldValue(v) : (result ?? 0), spot.cell); // An empty cell counts as 0.
  }

  /**
   * Whether a cell shows no more than the first value of a list: cells beside it show all the others, or another program
   * has shown it so.
   */
  function isLaidOut(result: Result, sheet: string, row: number, column: number) {
    const cells = sheets[sheet]?.cellData;
    const rows = rowsOf(result);
    const part = partOf(cellName(row, column));
    const isPart = (down: number, right: number) => cells?.[row + down]?.[column + right]?.f === part;
    if (isPart(rows.length - 1, (rows[0]?.length ?? 0) - 1)) return true;
    return (cells?.[row]?.[column]?.v ?? null) !== null && !isPart(0, 1) && !isPart(1, 0);
  }

  /** When the current stretch of work ends. The next one begins after the app has handled everything else. */
  let end = 0;
  let isOver = false;
  let worked = 0;
  function beginMoment() {
    if (end > 0) return;
    end = performance.now() + moment;
    setTimeout(() => {
      end = 0;
      isOver = false;
    });
  }
  /**
   * Asks the clock after each formula that reads a range, and now and then after the others, which take less time than
   * that.
   */
  function look() {
    if (++worked < AT_ONCE) return;
    worked = 0;
    isOver = performance.now() > end;
  }

  function work(spot: Spot): Result {
    if (spot.result !== undefined) return spot.result;
    if (spot.isOpen) return CYCLE;
    if (open.length === DEPTH) throw new TooDeep(spot);
    spot.isOpen = true;
    open.push(spot);
    spot.result = inCell(spot.formula(spot), spot);
    open.pop();
    spot.isOpen = false;
    look();
    if (isOver) throw LATER; // The clock is asked only after a formula is ready, so that each stretch brings the work forward.
    return spot.result;
  }

  /**
   * Columns that were worked out from their top, where each formula finds ready what it needs. Most long chains run
   * down a sheet.
   */
  const workedDown = new Set<string>();
  function workDown(sheet: string) {
    workedDown.add(sheet);
    try {
      const rows = sheets[sheet]?.cellData;
      for (const row in rows) {
        const cells = rows[row];
        for (const column in cells) if (cells[column]?.f) resultAt(sheet, Number(row), Number(column));
      }
    } catch (signal) {
      workedDown.delete(sheet);
      throw signal;
    }
  }

  /** Works out a formula. A chain longer than the stack is worked out from its far end. */
  function settle(spot: Spot): Result {
    if (spot.result !== undefined) return spot.result;
    beginMoment();
    if (isOver) throw LATER;
    let waiting: Spot[] | undefined;
    for (let next: Spot | undefined = spot; next; next = waiting?.pop())
      try {
        work(next);
      } catch (signal) {
        for (const left of open.splice(0)) left.isOpen = false;
        if (signal === LATER) throw signal;
        waiting ??= [];
        waiting.push(next);
        const far = signal instanceof TooDeep ? signal.spot : undefined;
        if (!far) next.result = errors.value;
        else if (!workedDown.has(far.sheet)) workDown(far.sheet);
        else if (waiting.includes(far)) far.result = inCell(CYCLE, far);
        else waiting.push(far);
      }
    return spot.result ?? null;
  }

  function spotOf(cell: SheetCell, text: string, sheet: string, row: number, column: number): Spot {
    if (latest !== run && spots === formulas) spots = new WeakMap();
    const known = spots.get(cell);
    if (known?.run === run) return known;
    if (known) {
      known.run = run;
      known.sheet = sheet;
      known.row = row;
      known.column = column;
      known.read = read;
      known.valueAt = valueAt;
      known.isOpen = false;
      known.isKept = false;
      known.result = undefined;
      return known;
    }
    const formula = formulas.get(cell)?.formula ?? compileFormula(text);
    const fresh = {
      cell,
      formula,
      run,
      sheet,
      row,
      column,
      read,
      valueAt,
      isOpen: false,
      isKept: false,
      result: undefined,
    };
    spots.set(cell, fresh);
    return fresh;
  }
  const isKeptAt: At<boolean> = (sheet, row, column) => {
    const cell = sheets[sheet]?.cellData[row]?.[column];
    return Boolean(cell && spots.get(cell)?.isKept);
  };

  function resultAt(sheet: string, row: number, column: number): Result {
    const cell = sheets[sheet]?.cellData[row]?.[column];
    if (!cell?.f)
      return isWritten(cell) ? new WrittenNumber(cell.v, cell.pattern) : isText(cell) ? cell.v : heldValue(cell?.v);
    const spot = spotOf(cell, cell.f, sheet, row, column);
    return spot.result ?? (open.length > 0 ? work(spot) : settle(spot));
  }
  const valueAt: At<Value> = (sheet, row, column) => firstOf(resultAt(sheet, row, column));
  /** The values of a list that can't be worked out here: only its first one is known. */
  const listAt: At<Result> = (sheet, row, column) => {
    const list = resultAt(sheet, row, column);
    return isKeptAt(sheet, row, column) ? errors.name : list;
  };
  const reader = rangeReader(workbook, valueAt, listAt);
  const read: typeof reader = (...asked) => {
    worked = AT_ONCE;
    return reader(...asked);
  };

  let isWaiting = false;
  /** The answer for a cell, or what stands for it until that is ready. */
  function inTime<Answer>(ask: () => Answer, meanwhile: Answer): Answer {
    try {
      return ask();
    } catch (signal) {
      if (signal !== LATER) throw signal;
      isWaiting = true;
      return meanwhile;
    }
  }

  function textAt(sheet: string, row: number, column: number) {
    const cell = sheets[sheet]?.cellData[row]?.[column] ?? {};
    if (!cell.f && typeof cell.v !== 'number') return typedText(cell);
    const result = resultAt(sheet, row, column);
    const first = Array.isArray(result) && isLaidOut(result, sheet, row, column) ? firstOf(result) : result;
    const text = toShown(withPattern(first, cell));
    return text && !(first instanceof Error) && isKeptAt(sheet, row, column) ? `${text}*` : text;
  }
  function noteAt(sheet: string, row: number, column: number) {
    const cell = sheets[sheet]?.cellData[row]?.[column];
    if (!cell?.f) return undefined;
    const result = resultAt(sheet, row, column);
    if (valuesOf(result).length > 1) return isLaidOut(result, sheet, row, column) ? undefined : 'list';
    return isKeptAt(sheet, row, column) ? 'kept' : undefined;
  }

  const answers = (): Calculation => ({
    textAt: (...place) => inTime(() => textAt(...place), WORKING),
    valueAt: (...place) => inTime(() => toText(valueAt(...place)), WORKING),
    noteAt: (...place) => inTime(() => noteAt(...place), undefined),
    goOn: () => {
      if (!isWaiting) return undefined;
      isWaiting = false;
      return answers();
    },
  });
  return answers();
}

export const calculateInMoments = (workbook: Workbook) => calculate(workbook, MOMENT);

/** The calculation, once all of it is ready. */
export async function calculateAll(workbook: Workbook): Promise<Calculation> {
  const calculation = calculate(workbook, MOMENT, true);
  for (const [sheet, { cellData }] of Object.entries(workbook.sheets))
    for (const [row, cells] of Object.entries(cellData))
      for (const column in cells)
        while (calculation.textAt(sheet, Number(row), Number(column)) && calculation.goOn())
          await new Promise((resolve) => setTimeout(resolve));
  return calculation;
}
