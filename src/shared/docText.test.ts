import { expect, test } from 'vitest';

import { countWords, plainTextFromDocContent, richDocFromPlainText } from './docText';

const paragraph = (...content: object[]) => ({ type: 'paragraph', content });
const text = (words: string) => ({ type: 'text', text: words });
const doc = (...content: object[]) => ({ type: 'doc', content });

test.each([
  ['nothing', null, ''],
  ['a text', 'Hello', ''],
  [
    'a paragraph and a heading',
    doc(paragraph(text('Hello')), { type: 'heading', content: [text('World')] }),
    'Hello\nWorld',
  ],
  ['a hard break', doc(paragraph(text('a'), { type: 'hardBreak' }, text('b'))), 'ab'],
  [
    'a list',
    doc({
      type: 'bulletList',
      content: ['a', 'b'].map((word) => ({ type: 'listItem', content: [paragraph(text(word))] })),
    }),
    'a\n\nb',
  ],
  [
    'bare paragraphs',
    doc(paragraph(text('a')), { type: 'paragraph' }, { type: 'paragraph' }, paragraph(text('b'))),
    'a\nb',
  ],
  ['empty paragraphs', doc(paragraph(text('a')), paragraph(), paragraph(), paragraph(text('b'))), 'a\n\nb'],
  ['a text with content', doc({ ...text('own'), content: [text('other')] }), 'own'],
])('%s in plain text', (_, content, expected) => expect(plainTextFromDocContent(content)).toBe(expected));

test('a document of empty lines is read at once', () => {
  const lines = `a${'\n'.repeat(200_000)}`;
  expect(plainTextFromDocContent(doc(paragraph(text(`${lines}b`))))).toBe('a\n\nb');
});

test('lines become paragraphs and nothing is trimmed', () => {
  expect(richDocFromPlainText('')).toEqual(doc({ type: 'paragraph' }));
  expect(richDocFromPlainText('a\r\n  \n\n')).toEqual(
    doc(paragraph(text('a')), paragraph(text('  ')), { type: 'paragraph' }, { type: 'paragraph' }),
  );
});

test('words are what stands between blanks', () => {
  expect(['', ' \n ', 'one', ' one\u00a0two\nthree '].map(countWords)).toEqual([0, 0, 1, 3]);
});
