import { type BrowserContext, chromium, type Page } from '@playwright/test';

import { startServer, type TestServer } from '../../server/testing/server';
import { asPhone } from '../chromium';

type Setting = { server: TestServer; browser: BrowserContext; page: Page };

/** Gives a measurement a Wickford of its own and a browser with an ordinary profile, which keeps compiled code. */
export async function inBrowser<Result>(measure: (setting: Setting) => Promise<Result>): Promise<Result> {
  const server = await startServer();
  const { launchOptions, ...phone } = asPhone;
  const browser = await chromium.launchPersistentContext('', { ...launchOptions, ...phone, baseURL: server.origin });
  // The compiler of these scripts names functions by a helper, which a page does not know.
  await browser.addInitScript({ content: 'globalThis.__name = (named) => named;' });
  try {
    return await measure({ server, browser, page: await browser.newPage() });
  } finally {
    await browser.close();
    await server.stop();
  }
}

/** Lets the page compute as slowly as on a phone. */
export async function slowDown(page: Page) {
  const tools = await page.context().newCDPSession(page);
  await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
}

/** How many milliseconds each frame takes while something goes on. */
export async function frameTimes(page: Page, act: () => Promise<unknown>): Promise<number[]> {
  const frames = await page.evaluateHandle(() => {
    const seen: number[] = [];
    const look = (time: number) => {
      seen.push(time);
      requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
    return seen;
  });
  await act();
  const seen = await frames.jsonValue();
  return seen.slice(1).map((time, index) => time - (seen[index] ?? time));
}

/** Scrolls down a long list, some screens a second, and tells how many rows the page held at most. */
export const scrollThrough = (page: Page) =>
  page.evaluate(async () => {
    const list = document.querySelector('[data-row]')?.parentElement;
    let most = 0;
    for (let frame = 0; frame < 300; frame++) {
      list?.scrollBy(0, 100);
      await new Promise(requestAnimationFrame);
      most = Math.max(most, document.querySelectorAll('[data-row]').length);
    }
    return most;
  });

/** A quantile: 0.5 gives the median. */
export const quantile = (values: number[], share = 0.5) =>
  values.toSorted((a, b) => a - b)[Math.floor(values.length * share)] ?? Number.NaN;
