import { cellName } from '../../src/shared/workbook';
import { frameTimes, inBrowser, quantile } from './browser';
import type { Figure } from './figures';
import { changeTimes, openWorkbook, table } from './workbooks';

const [ROWS, COLUMNS] = [1000, 10];
/** As much as the grid shows at once. */
const GRID = { rows: 40, columns: 12 };

/** Every cell adds to the one before it, down to the last of the other sheet. */
function chainedCell(row: number, column: number) {
  const before = column > 0 ? cellName(row, column - 1) : cellName(row - 1, COLUMNS - 1);
  return { f: row + column === 0 ? '=Front!A1' : `=${before}+1` };
}

function chain() {
  const front = table(GRID.rows, GRID.columns, (row, column) => ({ v: `${row} × ${column}` }));
  front[0] = { ...front[0], 0: { v: 1 }, 1: { f: `=Chain!${cellName(ROWS - 1, COLUMNS - 1)}` } };
  return { Front: front, Chain: table(ROWS, COLUMNS, chainedCell) };
}

/** A workbook in which everything hangs together, and the largest grid that is drawn. */
export const largeSheet = () =>
  inBrowser(async ({ server, page }): Promise<Figure[]> => {
    const end = (value: number) => String(value + ROWS * COLUMNS - 1);
    const opened = await openWorkbook(server, page, 'Chain', chain(), end(1));
    const changes = await changeTimes(page, end);
    const typing = await frameTimes(page, () =>
      page.getByLabel('Content of A1').pressSequentially('a lamp that nobody trips over', { delay: 60 }),
    );
    return [
      { what: 'From a tap on a workbook of 10,000 chained formulas to their end', unit: 'ms', value: opened },
      { what: 'From a change at their beginning to their end', unit: 'ms', value: quantile(changes), most: 50 },
      {
        what: 'The slowest of 20 frames while typing into a cell',
        unit: 'ms',
        value: quantile(typing, 0.95),
        most: 20,
      },
    ];
  });
