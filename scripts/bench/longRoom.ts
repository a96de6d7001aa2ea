import type { Page } from '@playwright/test';

import { MINUTE } from '@/shared/basics/durations';

import { open, personAt, signIn } from '../../e2e/fixtures';
import { sendMessage } from '../../server/chat/messages';
import { openDm } from '../../server/chat/spaces';
import { at } from '../../server/core/clock';
import type { TestServer } from '../../server/testing/server';
import { frameTimes, inBrowser, quantile, slowDown } from './browser';
import type { Figure } from './figures';

const MESSAGES = 5000;
/** How many messages come in a second while somebody types, and for how long. */
const STORM = 50;
const SECONDS = 5;

function fillRoom({ store, org }: TestServer) {
  const rosa = personAt(org, 'rosa@wickford.test');
  const { id } = openDm(org, rosa, { userIds: [personAt(org).id] });
  const say = (body: string) => store.transaction(() => sendMessage(org, rosa, id, { body }));
  for (let number = 1; number <= MESSAGES; number++)
    at(new Date(Date.now() - (MESSAGES - number) * MINUTE), () => say(`Line ${number} of a long talk about lamps.`));
  return say;
}

/** Goes back through the room, some screens a second, while older pages come in. */
const scrollBack = (page: Page) =>
  page.evaluate(async () => {
    const row = document.querySelector('[role=group]');
    let list = row?.parentElement;
    while (list && !/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement;
    let most = 0;
    for (let frame = 0; frame < 300; frame++) {
      list?.scrollBy(0, -100);
      await new Promise(requestAnimationFrame);
      most = Math.max(most, document.querySelectorAll('[role=group]').length);
    }
    return most;
  });

/** A conversation that has grown for years, and a room in which everybody writes at once. */
export const longRoom = () =>
  inBrowser(async ({ server, page }): Promise<Figure[]> => {
    const say = fillRoom(server);
    await signIn(page);
    await open(page, 'chat');
    const since = performance.now();
    await page.getByRole('button', { name: /^Rosa Delgado/ }).click();
    await page.getByRole('group', { name: `Line ${MESSAGES} of` }).waitFor();
    const opened = performance.now() - since;

    let rows = 0;
    const scrolling = await frameTimes(page, async () => {
      rows = await scrollBack(page);
    });

    await slowDown(page);
    const storm = setInterval(() => say('Everybody at once!'), 1000 / STORM);
    const field = page.getByLabel('Message', { exact: true });
    const typing = await frameTimes(page, () => field.pressSequentially('a'.repeat(10 * SECONDS), { delay: 100 }));
    clearInterval(storm);
    return [
      { what: 'From a tap on a chat of 5,000 messages to the newest', unit: 'ms', value: opened },
      { what: 'Rows in the page, while its messages scroll', unit: 'rows', value: rows, most: 60 },
      { what: 'The slowest of 20 frames meanwhile', unit: 'ms', value: quantile(scrolling, 0.95), most: 20 },
      {
        what: 'The same while typing as 50 messages a second come in',
        unit: 'ms',
        value: quantile(typing, 0.95),
        most: 50,
      },
    ];
  });
