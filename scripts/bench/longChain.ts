import { calculate } from '../../src/modules/productivity/formulas/calculate';
import { emptyWorkbook } from '../../src/shared/sheets';
import { cellName, setCellInSheet } from '../../src/shared/workbook';
import { quantile } from './browser';
import type { Figure } from './figures';
import { table } from './workbooks';

const CHANGES = 100;
/** The clock is looked at as in the app, though nothing is broken off. */
const LIMIT = 10_000;
const before = (row: number, column: number, width: number) =>
  column > 0 ? cellName(row, column - 1) : cellName(row - 1, width - 1);

/** How long the formulas alone take, without anything that is drawn: from a change at the beginning of a chain to its end. */
function timeOf(rows: number, columns: number) {
  const workbook = emptyWorkbook();
  const [id = ''] = workbook.sheetOrder;
  const cellData = table(rows, columns, (row, column) =>
    row + column === 0 ? { v: 1 } : { f: `=${before(row, column, columns)}+1` },
  );
  const sheet = { id, name: 'Chain', rowCount: rows, columnCount: columns, cellData };
  const times = Array.from({ length: CHANGES }, (_, value) => {
    const sheets = { [id]: setCellInSheet(sheet, 0, 0, String(value)) };
    const since = performance.now();
    const end = calculate({ ...workbook, sheets }, LIMIT).textAt(id, rows - 1, columns - 1);
    const time = performance.now() - since;
    if (end !== String(value + rows * columns - 1)) throw new Error(`The chain ends with ${end}.`);
    return time;
  });
  return quantile(times);
}

export const longChain = async (): Promise<Figure[]> => [
  { what: 'A change in 10,000 chained formulas, ten in a row', unit: 'ms', value: timeOf(1000, 10), most: 12 },
  { what: 'A change in 10,000 chained formulas, one below the other', unit: 'ms', value: timeOf(10_000, 1), most: 12 },
];
