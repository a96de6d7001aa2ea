import { expect, test } from 'vitest';

import { RequestFailure } from '@/api/http';
import { holdUnfinished, keepUnfinished, welcome } from '@/session/unfinished';
import type { Document, RichDoc } from '@/shared/docs';
import { plainTextFromDocContent, richDocFromPlainText } from '@/shared/docText';

import { withLeftOver } from './leftOver';
import { mergeDocs } from './together';

test('what was typed in two windows without a network is saved when the file is opened again, beside what others wrote', async () => {
  const [before, ...own] = ['Lamps', 'Lamps for Oslo', 'New Lamps'].map(richDocFromPlainText);
  welcome('nora');
  const leave = keepUnfinished(() =>
    Object.fromEntries(
      own.map((content, window) => [`file 1 ${window}`, { content, basis: { before, basedOn: '1' } }]),
    ),
  );
  holdUnfinished();
  leave();
  welcome('nora');

  let stored = { id: '1', content: richDocFromPlainText('Lamps\nGlass'), updatedAt: '2' } as Document;
  const ways = {
    contentOf: ({ content }: Document) => content as RichDoc,
    merge: mergeDocs,
    send: async (content: RichDoc, { basedOn }: { basedOn: string }) => {
      if (stored.updatedAt > basedOn) throw new RequestFailure(409, { newest: stored });
      stored = { ...stored, content, updatedAt: '3' };
      return stored;
    },
  };
  const lost = { ...ways, send: () => Promise.reject(new RequestFailure(undefined, null)) };
  await expect(withLeftOver(stored, lost)).rejects.toThrow();
  await withLeftOver(stored, ways);
  expect(plainTextFromDocContent(stored.content)).toBe('New Lamps for Oslo\nGlass');
  expect(await withLeftOver(stored, lost)).toBe(stored);
});
