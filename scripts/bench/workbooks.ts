import type { Page } from '@playwright/test';

import { open, personAt, signIn } from '../../e2e/fixtures';
import { createFile } from '../../server/suiteFiles/changes';
import { KINDS } from '../../server/suiteFiles/kinds';
import type { TestServer } from '../../server/testing/server';

type Cell = { v: string | number } | { f: string };
type Cells = Record<number, Record<number, Cell>>;

export const table = (rows: number, columns: number, cellAt: (row: number, column: number) => Cell): Cells =>
  Object.fromEntries(
    Array.from({ length: rows }, (_, row) => [
      row,
      Object.fromEntries(Array.from({ length: columns }, (_, column) => [column, cellAt(row, column)])),
    ]),
  );

/** Puts a workbook of these sheets among the owner's and opens it. How long it takes until B1 shows its text. */
export async function openWorkbook(
  { store, org }: TestServer,
  page: Page,
  title: string,
  sheets: Record<string, Cells>,
  text: string,
) {
  const named = Object.entries(sheets).map(([name, cellData]) => [name, { name, cellData }]);
  const workbook = { sheetOrder: Object.keys(sheets), sheets: Object.fromEntries(named) };
  store.transaction(() => createFile(org, personAt(org), KINDS.sheets, { title, workbook }));
  await signIn(page);
  await open(page, 'productivity');
  await open(page, 'productivity-sheets');
  const since = performance.now();
  await page.getByRole('button', { name: new RegExp(`^${title}`) }).click();
  await page.getByRole('cell', { name: `B1, ${text}`, exact: true }).waitFor();
  return performance.now() - since;
}

const CHANGES = 20;

/** How long it takes until B1 shows what follows from a change in A1. */
export async function changeTimes(page: Page, textFor: (value: number) => string) {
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
      textFor(value),
    );
    times.push(time);
  }
  return times;
}
