import { copyFileSync, mkdtempSync, readFileSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { afterAll, expect, test } from 'vitest';

import { finish, record } from './recording';

const folder = mkdtempSync(join(tmpdir(), 'film-'));
afterAll(() => rmSync(folder, { recursive: true }));

/** What a player reads of a film's length, in seconds. */
const lengthOf = (path: string) => readFileSync(path).readFloatBE(86) / 1000;

test('a film that was cut off by a crash has its length, not that of the longest film', async () => {
  const [whole, cut] = [join(folder, 'whole.webm'), join(folder, 'cut.webm')];
  const start = statSync(folder).mtime;
  const stop = await record(whole, () => []);
  const filmed = () => (statSync(whole, { throwIfNoEntry: false })?.mtimeMs ?? 0) - start.getTime();
  await expect.poll(filmed).toBeGreaterThan(300);
  copyFileSync(whole, cut); // The copy is the film as it lies on the disk when the server breaks down.
  await stop();
  await finish(cut, start);
  for (const path of [whole, cut]) {
    expect(lengthOf(path)).toBeGreaterThan(0);
    expect(lengthOf(path)).toBeLessThan(60);
  }
});
