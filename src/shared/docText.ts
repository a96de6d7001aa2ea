import type { RichDoc, RichNode } from './docs';

const ENDS_LINE = new Set(['paragraph', 'heading', 'listItem']);

function textOf(node: unknown): string {
  const { type = '', text, content } = Object(node) as Partial<RichNode>;
  if (typeof text === 'string') return text;
  if (!Array.isArray(content)) return '';
  return content.map(textOf).join('') + (ENDS_LINE.has(type) ? '\n' : '');
}

/** The empty lines at the end of a text. The pattern counts them once, and not from each of them anew (ReDoS). */
export const LAST_LINES = /(?<!\n)\n+$/;

/** The text of a document without its formatting. Client and server count its words by it. */
export const plainTextFromDocContent = (doc: unknown) =>
  textOf(doc)
    .replace(LAST_LINES, '')
    .replace(/\n{3,}/g, '\n\n');

export const countWords = (text: string) => text.match(/\S+/g)?.length ?? 0;

/** A plain text as a document, with a paragraph for each line. */
export const richDocFromPlainText = (text: string): RichDoc => ({
  type: 'doc',
  content: text
    .split(/\r?\n/)
    .map((line) => ({ type: 'paragraph', ...(line && { content: [{ type: 'text', text: line }] }) })),
});

export const emptyDoc = () => richDocFromPlainText('');
