import type { Browser, Page } from '@playwright/test';

import { principalOf } from '../server/suiteFiles/access';
import { createFile } from '../server/suiteFiles/changes';
import { filesOf, readBody } from '../server/suiteFiles/files';
import { KINDS } from '../server/suiteFiles/kinds';
import { shareFile } from '../server/suiteFiles/sharing';
import type { TestServer } from '../server/testing/server';
import { plainTextFromDocContent, type RichNode } from '../src/shared';
import { expect, open, personAt, signIn, test } from './fixtures';

const text = (page: Page) => page.frameLocator('iframe[title="Document"]').getByRole('textbox');
const line = (page: Page, words: string) => text(page).locator('p', { hasText: words });
const lineOf = (words: string): RichNode => ({
  type: 'paragraph',
  ...(words && { content: [{ type: 'text', text: words }] }),
});
const row = (...cells: string[]): RichNode => ({
  type: 'tableRow',
  content: cells.map((words) => ({ type: 'tableCell', content: [lineOf(words)] })),
});

/** Two people have the same document open, each in a browser of their own. */
async function openTogether(page: Page, browser: Browser, { org, origin }: TestServer, ...content: RichNode[]) {
  const [nora, theo] = [personAt(org), personAt(org, 'theo@wickford.test')];
  createFile(org, nora, KINDS.docs, { title: 'Agenda', content: { type: 'doc', content } });
  const [file] = filesOf(org, KINDS.docs).where({ title: 'Agenda' });
  const id = file?.id ?? '';
  shareFile(org, nora, KINDS.docs, id, { principal: principalOf(theo), permission: 'edit' });
  const other = await (await browser.newContext({ baseURL: origin })).newPage();
  await signIn(page);
  await signIn(other, undefined, theo.email);
  for (const one of [page, other]) {
    await open(one, 'productivity');
    await open(one, one === page ? 'productivity-docs' : 'productivity-docs/shared');
    await one
      .getByRole('button', { name: /^Agenda/ })
      .first()
      .click();
    await expect(text(one)).toBeVisible();
    await expect(one.getByText('Saved · edited today')).toBeVisible();
  }
  const stored = () => {
    const [doc] = filesOf(org, KINDS.docs).where({ title: 'Agenda' });
    return doc && plainTextFromDocContent(readBody(org, doc)).split('\n');
  };
  return { other, stored };
}

/** Somebody comes back to the app, which then asks what is new. */
const comeBack = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));

async function type(page: Page, place: string, key: string, words: string) {
  await line(page, place).first().click();
  await text(page).press(key);
  await text(page).pressSequentially(words);
}

test('two people write in one table and around it, and each goes on where they are', async ({
  page,
  browser,
  server,
}) => {
  const table = { type: 'table', content: [row('Harbour', '120', '3'), row('Meadow', '95', '4'), row('', '', '')] };
  const { other, stored } = await openTogether(page, browser, server, lineOf('Milk'), table, lineOf('Bread'));
  await type(other, '120', 'End', '0');
  await type(other, '95', 'End', '0');
  await expect.poll(stored).toContain('950');
  await comeBack(page);
  await expect(line(page, '950')).toBeVisible();

  // Both fill in cells of the empty row.
  const cell = (one: Page, column: number) => text(one).locator('tr').last().locator('td').nth(column);
  await cell(other, 0).click();
  await text(other).pressSequentially('Pier');
  await expect.poll(stored).toContain('Pier');
  await cell(page, 2).click();
  await text(page).pressSequentially('7');
  await expect(text(page).locator('tr')).toHaveText(['Harbour12003', 'Meadow9504', 'Pier7']);
  await expect(text(page).locator('td')).toHaveCount(9);

  // One writes a line above the one whose beginning the other changes.
  await comeBack(other);
  await expect(cell(other, 2)).toHaveText('7');
  await type(other, 'Bread', 'Home', 'Monday');
  await text(other).press('Enter');
  await expect.poll(stored).toContain('Monday');
  await type(page, 'Bread', 'Home', 'Fresh ');
  await expect(line(page, 'Monday')).toBeVisible();
  await text(page).pressSequentially('white ');
  await expect.poll(stored).toEqual(expect.arrayContaining(['Monday', 'Fresh white Bread']));

  // What was typed can be undone after the other one has written above and below.
  await comeBack(other);
  await expect(line(other, 'Fresh white')).toBeVisible();
  await type(other, 'Milk', 'End', ' and eggs');
  await type(other, 'Bread', 'End', ' for ten');
  await expect.poll(stored).toContain('Fresh white Bread for ten');
  await comeBack(page);
  await expect(line(page, 'for ten')).toBeVisible();
  await text(page).press('Control+z');
  await expect.poll(stored).toEqual(expect.arrayContaining(['Milk and eggs', 'Monday', 'Fresh Bread for ten']));

  // An answer gets lost, and the other one writes before the next try.
  await page.route('**/docs/*', async (route) => {
    if (route.request().method() === 'PATCH') await route.fetch();
    await route.abort();
  });
  await type(page, 'for ten', 'End', ' peop');
  await expect(page.getByText('Save failed')).toBeVisible();
  await comeBack(other);
  await expect(line(other, 'peop')).toBeVisible();
  await type(other, 'Milk', 'Home', 'Cold ');
  await expect.poll(stored).toContain('Cold Milk and eggs');
  await text(page).pressSequentially('le');
  await page.unroute('**/docs/*');
  await expect.poll(stored).toEqual(expect.arrayContaining(['Cold Milk and eggs', 'Fresh Bread for ten people']));
  await expect(line(page, 'Cold Milk')).toBeVisible();
  await expect(text(page).locator('td')).toHaveCount(9);
});

test('each word stays in its line, and an undo takes back one’s own', async ({ page, browser, server }) => {
  const sentences = ['Bread', 'Made in two sizes', 'The lamp costs ninety pounds'];
  const { other, stored } = await openTogether(page, browser, server, ...sentences.map(lineOf));
  const bothShow = async (...lines: string[]) => {
    await expect.poll(stored).toEqual(lines);
    for (const one of [page, other]) {
      await comeBack(one);
      await expect(text(one).locator('p')).toHaveText(lines);
    }
  };

  // Both begin a line in the same place, and one takes that back.
  await type(page, 'Bread', 'End', '\neggs');
  await type(other, 'Bread', 'End', '\njam');
  await expect.poll(async () => (await stored())?.sort()).toEqual([...sentences, 'eggs', 'jam'].sort());
  await comeBack(page);
  await expect(line(page, 'jam')).toBeVisible();
  await text(page).press('Control+z');
  await bothShow('Bread', 'jam', 'Made in two sizes', 'The lamp costs ninety pounds');

  // One writes in a new line above a sentence to which the other one adds a word.
  await type(page, 'two sizes', 'Home', '\n');
  await text(page).press('ArrowUp');
  await type(other, 'two sizes', 'End', ' now');
  await expect.poll(stored).toContain('Made in two sizes now');
  await comeBack(page);
  await expect(line(page, 'now')).toBeVisible();
  await text(page).pressSequentially('News');
  await bothShow('Bread', 'jam', 'News', 'Made in two sizes now', 'The lamp costs ninety pounds');

  // One makes a line bold and types on, where the other one corrects a word.
  await line(page, 'ninety').click({ clickCount: 3 });
  await text(page).press('Control+b');
  await type(page, 'ninety', 'End', ' and is light');
  await line(other, 'ninety').click();
  await text(other).press('End');
  for (const _ of ' pounds') await text(other).press('ArrowLeft');
  for (const _ of 'ninety') await text(other).press('Backspace');
  await text(other).pressSequentially('eighty');
  const lamp = 'The lamp costs eighty pounds and is light';
  await bothShow('Bread', 'jam', 'News', 'Made in two sizes now', lamp);
  await expect(text(other).locator('strong')).toHaveText(lamp);

  // A change comes while an input method is composing a word.
  const keyboard = await page.context().newCDPSession(page);
  const compose = (word: string) =>
    keyboard.send('Input.imeSetComposition', { text: word, selectionStart: word.length, selectionEnd: word.length });
  await type(page, 'News', 'End', ': ');
  await compose('love');
  await expect.poll(stored).toContain('News: love');
  await type(other, 'jam', 'End', ' and tea');
  await expect.poll(stored).toContain('jam and tea');
  const answer = page.waitForResponse(/docs/);
  await comeBack(page);
  await answer;
  await compose('lovely');
  await keyboard.send('Input.insertText', { text: 'lovely' });
  await bothShow('Bread', 'jam and tea', 'News: lovely', 'Made in two sizes now', lamp);
});
