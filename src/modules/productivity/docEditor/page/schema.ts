import { type MarkSpec, type NodeSpec, Schema } from 'prosemirror-model';
import { tableNodes } from 'prosemirror-tables';

import { isSafeLink, isSafePicture } from '@/shared/docExports';

/**
 * Attributes with their usual values. Besides, `kept` holds all that the document came with, so that no other program
 * misses what this one does not know.
 */
const attributes = (own = {}) =>
  Object.fromEntries(Object.entries({ ...own, kept: undefined }).map(([name, value]) => [name, { default: value }]));

const block = (tag: string, content: string, { own = {}, ...more }: NodeSpec = {}): NodeSpec => ({
  group: 'block',
  content,
  attrs: attributes(own),
  parseDOM: [{ tag }],
  toDOM: () => (content ? [tag, 0] : [tag]),
  ...more,
});

const alignmentOf = (dom: HTMLElement) => ({ textAlign: dom.getAttribute('align') || dom.style.textAlign || null });

const tables = tableNodes({ cellContent: 'block+', cellAttributes: { kept: { default: undefined } } });

/** A node that the editor does not know, or not in this place: it shows as grey text and stays as it came. */
const stranger = (tag: string, group: string): NodeSpec => ({
  group,
  inline: group === 'inline',
  atom: true,
  attrs: { json: {}, label: {} },
  toDOM: ({ attrs: { label } }) => [tag, { class: 'stranger' }, label],
  leafText: ({ attrs: { label } }) => label,
});

/** Headings by their elements. Some office programs copy the title of a text as a paragraph of that class. */
const HEADINGS = ['h1,p[class^=MsoTitle]', 'h2', 'h3,h4,h5,h6'];

const nodes = {
  doc: { content: 'block+', attrs: attributes() },
  paragraph: block('p', 'inline*', {
    own: { textAlign: null },
    parseDOM: [{ tag: 'p', getAttrs: alignmentOf }],
    toDOM: ({ attrs: { textAlign } }) => ['p', { align: textAlign }, 0],
  }),
  heading: block('h1', 'inline*', {
    defining: true,
    own: { level: null, textAlign: null },
    parseDOM: HEADINGS.map((tag, above) => ({
      tag,
      priority: 60, // The rule comes before that of paragraphs.
      getAttrs: (dom) => ({ level: above + 1, ...alignmentOf(dom) }),
    })),
    toDOM: ({ attrs: { level, textAlign } }) => [`h${[1, 2, 3].includes(level) ? level : 3}`, { align: textAlign }, 0],
  }),
  bulletList: block('ul', 'listItem+'),
  orderedList: block('ol', 'listItem+', {
    own: { start: 1, type: null },
    parseDOM: [
      {
        tag: 'ol',
        getAttrs: (dom) => ({ start: Number(dom.getAttribute('start')) || 1, type: dom.getAttribute('type') }),
      },
    ],
    toDOM: ({ attrs: { start, type } }) => ['ol', { start, type }, 0],
  }),
  listItem: block('li', 'block+', { group: '', defining: true }),
  blockquote: block('blockquote', 'block+', { defining: true }),
  codeBlock: block('pre', 'inline*', { code: true, parseDOM: [{ tag: 'pre', preserveWhitespace: 'full' }] }),
  horizontalRule: block('hr', ''),
  image: block('img', '', {
    own: { src: null, alt: null },
    parseDOM: [
      {
        tag: 'img',
        getAttrs: (dom) => {
          const src = dom.getAttribute('src') ?? '';
          return isSafePicture(src) && { src, alt: dom.getAttribute('alt') };
        },
      },
    ],
    toDOM: ({ attrs: { src, alt } }) => ['img', { alt, src: isSafePicture(String(src)) ? src : null }],
  }),
  table: { ...tables.table, group: 'block', content: 'tableRow+', attrs: attributes() },
  tableRow: { ...tables.table_row, content: '(tableCell | tableHeader)*', attrs: attributes() },
  tableHeader: tables.table_header,
  tableCell: tables.table_cell,
  text: { group: 'inline' },
  hardBreak: block('br', '', { group: 'inline', inline: true, selectable: false, leafText: () => '\n' }),
  strangeBlock: stranger('div', 'block'),
  strangeText: stranger('span', 'inline'),
} satisfies Record<string, NodeSpec>;

const mark = (tag: string, others: string, ...styles: string[]): MarkSpec => ({
  attrs: attributes(),
  parseDOM: [{ tag: `${tag},${others}` }, ...styles.map((style) => ({ style }))],
  toDOM: () => [tag, 0],
});

const marks = {
  link: {
    attrs: attributes({ href: null }),
    inclusive: false,
    parseDOM: [
      {
        tag: 'a[href]',
        getAttrs: (dom) => {
          const href = dom.getAttribute('href') ?? '';
          return isSafeLink(href) && { href };
        },
      },
    ],
    toDOM: ({ attrs: { href } }) => ['a', { href: isSafeLink(String(href)) ? href : null }, 0],
  },
  bold: {
    ...mark('strong', 'b'),
    parseDOM: [
      // Some programs wrap all that they copy in a "b" that is not bold.
      { tag: 'strong,b', getAttrs: ({ style }) => style.fontWeight !== 'normal' && null },
      { style: 'font-weight', getAttrs: (weight) => /^(bold|bolder|[6-9]00)$/.test(weight) && null },
    ],
  },
  italic: mark('em', 'i', 'font-style=italic'),
  underline: mark('u', 'ins', 'text-decoration=underline'),
  strike: mark('s', 'del,strike', 'text-decoration=line-through'),
  code: mark('code', 'kbd'),
  strangeMark: { attrs: { json: {} }, excludes: '', toDOM: () => ['span', 0] },
} satisfies Record<string, MarkSpec>;

export const schema = new Schema({ nodes, marks });
