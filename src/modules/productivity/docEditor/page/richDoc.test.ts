import { expect, test } from 'vitest';

import { emptyDoc } from '@/shared/docText';

import { readDoc, writeDoc } from './richDoc';

const text = (words: string, ...marks: object[]) => ({ type: 'text', text: words, ...(marks.length > 0 && { marks }) });
const paragraph = (...content: object[]) => ({ type: 'paragraph', content });
const cell = (type: string, words: string, attrs?: object) => ({
  type,
  attrs: attrs ?? { colspan: 1, rowspan: 1, colwidth: null },
  content: [paragraph(text(words))],
});

test('a document comes out as it went in, with all that the editor does not know', () => {
  const doc = {
    type: 'doc',
    attrs: { paper: 'A5' },
    content: [
      { type: 'heading', attrs: { level: 2, textAlign: 'center', anchor: 'x1' }, content: [text('Lamps')] },
      paragraph(
        text('bold', { type: 'bold' }, { type: 'highlight', attrs: { color: 'gold' } }),
        { type: 'mention', attrs: { id: 'nora' } },
        { type: 'hardBreak' },
        text('link', { type: 'link', attrs: { href: 'https://wickford.test', target: '_blank' } }),
      ),
      {
        type: 'orderedList',
        attrs: { start: 3 },
        content: [{ type: 'listItem', content: [paragraph(text('three'))] }],
      },
      { type: 'video', attrs: { src: 'x' }, content: [paragraph(text('A film'))] },
      {
        type: 'table',
        content: [
          {
            type: 'tableRow',
            content: [cell('tableHeader', 'a'), cell('tableCell', 'b', { colspan: 1, rowspan: 1, colwidth: [90] })],
          },
        ],
      },
      { type: 'image', attrs: { src: 'https://wickford.test/lamp.jpg', alt: null, title: 'Lamp' } },
      { type: 'horizontalRule' },
      { type: 'paragraph' },
    ],
  };
  expect(writeDoc(readDoc(doc))).toEqual(doc);
});

test.each([null, 7, 'text', {}, { type: 'paragraph' }, { type: 'doc', content: [] }])(
  '%j opens as an empty document',
  (json) => expect(writeDoc(readDoc(json))).toEqual(emptyDoc()),
);
