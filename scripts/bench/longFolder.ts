import { MINUTE } from '@/shared/basics/durations';

import { signIn } from '../../e2e/fixtures';
import { at } from '../../server/core/clock';
import { OWNER } from '../../server/demo';
import { deliverMail } from '../../server/mail/mail';
import type { TestServer } from '../../server/testing/server';
import { frameTimes, inBrowser, quantile, scrollThrough } from './browser';
import type { Figure } from './figures';

const MESSAGES = 10_000;

/** Lets an inbox hold so many letters more. */
export function fillInbox({ store, org }: TestServer, letters: number) {
  store.transaction(() => {
    for (let number = 1; number <= letters; number++) {
      const letter = { to: [{ email: OWNER }], subject: `Letter ${number}`, body: `This is letter ${number}.` };
      const sentAt = new Date(Date.now() - (letters - number) * MINUTE);
      at(sentAt, () => deliverMail(org, { email: 'press@lumen.test' }, letter));
    }
  });
}

/** A folder that has grown for years. */
export const longFolder = () =>
  inBrowser(async ({ server, page }): Promise<Figure[]> => {
    fillInbox(server, MESSAGES);
    await signIn(page);
    await page.getByText(`Letter ${MESSAGES}`, { exact: true }).waitFor();

    let rows = 0;
    const frames = await frameTimes(page, async () => {
      rows = await scrollThrough(page);
    });

    const opened: number[] = [];
    for (const message of await page.getByTestId(/^mail-row-/).all()) {
      const since = performance.now();
      await message.click();
      await page.frameLocator('iframe').getByText('This is letter').waitFor();
      opened.push(performance.now() - since);
      await page.goBack();
      if (opened.length === 9) break;
    }
    return [
      { what: 'Rows in the page, while 10,000 messages scroll', unit: 'rows', value: rows, most: 60 },
      { what: 'The slowest of 20 frames meanwhile', unit: 'ms', value: quantile(frames, 0.95), most: 20 },
      { what: 'From a tap on a message to its text', unit: 'ms', value: quantile(opened) },
    ];
  });
