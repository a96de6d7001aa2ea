import type { Page } from '@playwright/test';

import { open, signIn } from '../../e2e/fixtures';
import { users } from '../../server/core/session';
import { OWNER } from '../../server/demo';
import { createFile } from '../../server/suiteFiles/changes';
import { KINDS } from '../../server/suiteFiles/kinds';
import type { TestServer } from '../../server/testing/server';
import { cellName } from '../../src/shared/workbook';
import { frameTimes, inBrowser, quantile } from './browser';
import type { Figure } from './figures';

const [ROWS, COLUMNS] = [1000, 10];
/** As much as the grid shows at once. */
const GRID = { rows: 40, columns: 12 };
const CHANGES = 20;

type Cell = { v: string | number } | { f: string };

const table = (rows: number, columns: number, cellAt: (row: number, column: number) => Cell) =>
  Object.fromEntries(
    Array.from({ length: rows }, (_, row) => [
      row,
      Object.fromEntries(Array.from({ length: columns }, (_, column) => [column, cellAt(row, column)])),
    ]),
  );

/** Every cell adds to the one before it, down to the last of the other sheet. */
function chainedCell(row: number, column: number): Cell {
  const before = column > 0 ? cellName(row, column - 1) : cellName(row - 1, COLUMNS - 1);
  return { f: row + column === 0 ? '=Front!A1' : `=${before}+1` };
}

function makeSheet({ store, org }: TestServer) {
  const [owner] = users(org).where({ email: OWNER });
  if (!owner) throw new Error('Wickford has changed.');
  const front = table(GRID.rows, GRID.columns, (row, column) => ({ v: `${row} × ${column}` }));
  front[0] = { ...front[0], 0: { v: 1 }, 1: { f: `=Chain!${cellName(ROWS - 1, COLUMNS - 1)}` } };
  const sheets = {
    a: { name: 'Front', cellData: front },
    b: { name: 'Chain', cellData: table(ROWS, COLUMNS, chainedCell) },
  };
  const workbook = { sheetOrder: ['a', 'b'], sheets };
  store.transaction(() => createFile(org, owner, KINDS.sheets, { title: 'Chain', workbook }));
}

/** How long it takes until the far end of the chain shows a change at its beginning. */
async function changeTimes(page: Page) {
  const field = page.getByLabel('Content of A1');
  const times: number[] = [];
  for (let value = 2; value < CHANGES + 2; value++) {
    await field.fill(String(value));
    const time = await field.evaluate(
      (input, text) =>
        new Promise<number>((resolve) => {
          const since = performance.now();
          const look = () => {
            const isThere = document.querySelector(`[aria-label="B1, ${text}"]`);
            if (isThere) requestAnimationFrame(() => resolve(performance.now() - since));
            else requestAnimationFrame(look);
          };
          (input as HTMLElement).blur();
          look();
        }),
      String(value + ROWS * COLUMNS - 1),
    );
    times.push(time);
  }
  return times;
}

/** A workbook in which everything hangs together, and the largest grid that is drawn. */
export const largeSheet = () =>
  inBrowser(async ({ server, page }): Promise<Figure[]> => {
    makeSheet(server);
    await signIn(page);
    await open(page, 'productivity');
    await open(page, 'productivity-sheets');
    const since = performance.now();
    await page.getByRole('button', { name: /^Chain/ }).click();
    await page.getByRole('cell', { name: `B1, ${ROWS * COLUMNS}` }).waitFor();
    const opened = performance.now() - since;

    const changes = await changeTimes(page);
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
