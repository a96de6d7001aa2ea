import { gzipSync } from 'node:zlib';

import type { BrowserContext } from '@playwright/test';

import { signIn } from '../../e2e/fixtures';
import { inBrowser, quantile, slowDown } from './browser';
import { GREETING, serveEmptyApp } from './emptyApp';
import type { Figure } from './figures';
import { fillInbox } from './longFolder';

/** The first runs fill the browser's store of compiled code. */
const WARM_UP = 4;
const RUNS = 21;

/** Opens an address in a new page, and tells when a text was painted there and which scripts had been asked for. */
async function open(browser: BrowserContext, address: string, text: string) {
  const page = await browser.newPage();
  await slowDown(page);
  await page.addInitScript((wanted) => {
    new MutationObserver((_, observer) => {
      const found = document.evaluate(`//*[text()="${wanted}"]`, document, null, 9).singleNodeValue;
      const place = found instanceof Element && found.getBoundingClientRect();
      // What the splash covers cannot be seen yet. A text may lie in a button, which takes the touch for it.
      if (!place || !document.elementFromPoint(place.x + 1, place.y + place.height / 2)?.contains(found)) return;
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(() => console.debug(`Painted: ${performance.now()}`)));
    }).observe(document, { childList: true, subtree: true });
  }, text);
  // Asking the page all the time would slow it down, so the page reports by itself.
  const told = page.waitForEvent('console', (message) => message.text().startsWith('Painted: '));
  await page.goto(address, { waitUntil: 'commit' });
  const painted = Number((await told).text().split(' ')[1]);
  const scripts = await page.evaluate((end) => {
    const loaded = performance.getEntriesByType('resource').filter(({ startTime }) => startTime < end);
    return loaded.map(({ name }) => name).filter((name) => name.endsWith('.js'));
  }, painted);
  await page.close();
  return { painted, scripts };
}

async function zippedSize(addresses: string[]) {
  const scripts = await Promise.all(addresses.map(async (address) => (await fetch(address)).arrayBuffer()));
  return scripts.reduce((sum, script) => sum + gzipSync(script).length, 0) / 1000;
}

/** How much longer than an empty app it may take until the inbox stands, by how many letters it holds. */
const INBOXES = [
  { letters: 0, mostTimes: 2.5 },
  { letters: 300, mostTimes: 2.6 },
  { letters: 20_000, mostTimes: 2.7 },
];

/** What somebody who comes back waits for, with the demo's inbox and with those of later years. */
export const start = async () => {
  const figures: Figure[] = [];
  for (const inbox of INBOXES) figures.push(...(await startWith(inbox)));
  return figures;
};

const startWith = ({ letters, mostTimes }: (typeof INBOXES)[number]) =>
  inBrowser(async ({ server, browser, page }): Promise<Figure[]> => {
    const emptyApp = await serveEmptyApp();
    fillInbox(server, letters);
    const newest = letters > 0 ? `Letter ${letters}` : 'Helen Marsh';
    await signIn(page);
    await page.getByText(newest, { exact: true }).waitFor();
    await page.close();

    const runs = [];
    // Both apps are opened by turns, so that other load on the machine slows both alike.
    for (let run = 0; run < WARM_UP + RUNS; run++) {
      const empty = await open(browser, emptyApp.origin, GREETING);
      runs.push({ empty, inbox: await open(browser, server.origin, newest) });
    }
    const counted = runs.slice(WARM_UP);
    const [last] = counted;
    const figures: Figure[] = [
      {
        what: `To an inbox of ${letters || 11} letters, on a slow processor`,
        unit: 'ms',
        value: quantile(counted.map(({ inbox }) => inbox.painted)),
        empty: quantile(counted.map(({ empty }) => empty.painted)),
        mostTimes,
      },
    ];
    if (letters === 0)
      figures.push({
        what: 'Script that loads before the inbox stands, gzipped',
        unit: 'kB',
        value: await zippedSize(last?.inbox.scripts ?? []),
        empty: await zippedSize(last?.empty.scripts ?? []),
        most: 300,
      });
    await emptyApp.stop();
    return figures;
  });
