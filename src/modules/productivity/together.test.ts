import { expect, test } from 'vitest';

import { RequestFailure } from '@/api/http';
import type { Document, RichDoc } from '@/shared/docs';
import { plainTextFromDocContent, richDocFromPlainText } from '@/shared/docText';

import { type Basis, mergeDocs, writeTogether } from './together';

/** A document on a server, whose answers may get lost. */
function newServer(text: string) {
  const server = { isAnswerLost: false, stored: { content: richDocFromPlainText(text), updatedAt: '1' } as Document };
  let writer = '';
  const ways = {
    contentOf: ({ content }: Document) => content as RichDoc,
    merge: mergeDocs,
    ask: async () => server.stored,
    send: async (content: RichDoc, { basedOn, editor }: { basedOn: string; editor: string }) => {
      const { stored } = server;
      if (stored.updatedAt > basedOn && writer !== editor) throw new RequestFailure(409, { newest: stored });
      const updatedAt = String(Number(stored.updatedAt) + 1);
      server.stored = { ...stored, content, updatedAt, heard: { ...stored.heard, [editor]: updatedAt } };
      writer = editor;
      if (server.isAnswerLost) throw new RequestFailure();
      return server.stored;
    },
  };
  return {
    server,
    open: (left?: Basis<RichDoc>) => writeTogether(server.stored, ways, left),
    text: () => plainTextFromDocContent(server.stored.content),
  };
}

type Editor = ReturnType<ReturnType<typeof newServer>['open']>;
const write = (who: Editor, text: string) => who.save(richDocFromPlainText(text));

test('what two people write stays and is there once, also while one of them never pauses to read', async () => {
  const { open, text } = newServer('Lamps');
  const [nora, theo] = [open(), open()];
  await write(theo, 'Lamps\nGlass');
  await write(nora, 'Lamps for');
  await write(nora, 'Lamps for Oslo');
  const { content, updatedAt } = await write(theo, 'Lamps\nGlass, opal');
  theo.goOn(content as RichDoc, updatedAt);
  await write(nora, 'Lamps for Oslo and Bergen');
  await write(theo, 'Lamps for Oslo\nGlass');
  expect(text()).toBe('Lamps for Oslo and Bergen\nGlass');
});

test.each([
  ['types on', false],
  ['opens the document again', true],
])(
  'what has arrived without an answer is there once when its writer %s after a colleague',
  async (_, isOpenedAgain) => {
    const { server, open, text } = newServer('Lamps');
    const [nora, theo] = [open(), open()];
    server.isAnswerLost = true;
    await expect(write(nora, 'Lamps\nHello wor')).rejects.toThrow();
    server.isAnswerLost = false;
    await write(theo, 'New Lamps');
    await write(isOpenedAgain ? open(nora.basis()) : nora, 'Lamps\nHello world, bring the ladders');
    expect(text()).toBe('New Lamps\nHello world, bring the ladders');
  },
);
