import { expect, test } from 'vitest';

import { RequestFailure } from '@/api/http';
import { holdUnfinished, keepUnfinished, welcome } from '@/session/unfinished';
import type { Document, RichDoc } from '@/shared/docs';
import { plainTextFromDocContent, richDocFromPlainText } from '@/shared/docText';

import { openWithLeftOver } from './leftOver';
import { mergeDocs } from './together';

test('what was typed in two windows without a network is saved when the file is opened again, beside what others wrote', async () => {
  const [before, ...own] = ['Lamps', 'Lamps for Oslo', 'New Lamps'].map(richDocFromPlainText);
  welcome('nora');
  const leave = keepUnfinished(() =>
    Object.fromEntries(
      own.map((content, window) => [
        `file 1 ${window}`,
        { content, basis: { editor: String(window), before, basedOn: '1' } },
      ]),
    ),
  );
  holdUnfinished();
  leave();
  welcome('nora');

  let stored = { id: '1', content: richDocFromPlainText('Lamps\nGlass'), updatedAt: '2' } as Document;
  const ways = {
    contentOf: ({ content }: Document) => content as RichDoc,
    merge: mergeDocs,
    ask: async () => stored,
    send: async (content: RichDoc, { basedOn }: { basedOn: string }) => {
      if (stored.updatedAt > basedOn) throw new RequestFailure(409, { newest: stored });
      stored = { ...stored, content, updatedAt: '3' };
      return stored;
    },
  };
  const lost = { ...ways, send: () => Promise.reject(new RequestFailure(undefined, null)) };
  await expect(openWithLeftOver(lost)).rejects.toThrow();
  await openWithLeftOver(ways);
  expect(plainTextFromDocContent(stored.content)).toBe('New Lamps for Oslo\nGlass');
  expect(await openWithLeftOver(lost)).toBe(stored);
});
