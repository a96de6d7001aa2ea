import { expect, test } from 'vitest';

import { RequestFailure } from '@/api/http';
import type { Document, RichDoc } from '@/shared/docs';
import { plainTextFromDocContent, richDocFromPlainText } from '@/shared/docText';

import { mergeDocs, writeTogether } from './together';

test('what two people write stays and is there once, also while one of them never pauses to read', async () => {
  let stored = { content: richDocFromPlainText('Lamps'), updatedAt: '1' } as Document & { content: RichDoc };
  let writer = '';
  const open = () =>
    writeTogether(stored, {
      contentOf: ({ content }) => content,
      merge: mergeDocs,
      send: async (content: RichDoc, { basedOn, editor }) => {
        if (stored.updatedAt > basedOn && writer !== editor) throw new RequestFailure(409, { newest: stored });
        stored = { ...stored, content, updatedAt: String(Number(stored.updatedAt) + 1) };
        writer = editor;
        return stored;
      },
    });
  const [nora, theo] = [open(), open()];
  const write = async (who: typeof nora, text: string) => who.save(richDocFromPlainText(text));
  await write(theo, 'Lamps\nGlass');
  await write(nora, 'Lamps for');
  await write(nora, 'Lamps for Oslo');
  const { content, updatedAt } = await write(theo, 'Lamps\nGlass, opal');
  theo.goOn(content, updatedAt);
  await write(nora, 'Lamps for Oslo and Bergen');
  await write(theo, 'Lamps for Oslo\nGlass');
  expect(plainTextFromDocContent(stored.content)).toBe('Lamps for Oslo and Bergen\nGlass');
});
