import { isSafeLink, isSafePicture, LAST_LINES, type RichDoc, type RichNode } from '@/shared';
import { shifted } from '@/shared/basics/shifted';
import { pictureName } from '@/shared/docExports';

import { render } from '../../core/markdown';
import { attribute, childrenOf, parseXml, tagOf, type XmlNode } from './xml';

type Marks = NonNullable<RichNode['marks']>;

const MARKS: Record<string, string> = {
  strong: 'bold',
  b: 'bold',
  em: 'italic',
  i: 'italic',
  u: 'underline',
  ins: 'underline',
  s: 'strike',
  strike: 'strike',
  del: 'strike',
  code: 'code',
  kbd: 'code',
  a: 'link',
};

const BLOCKS: Record<string, string> = {
  p: 'paragraph',
  pre: 'codeBlock',
  ul: 'bulletList',
  ol: 'orderedList',
  li: 'listItem',
  blockquote: 'blockquote',
  hr: 'horizontalRule',
  table: 'table',
  tr: 'tableRow',
  th: 'tableHeader',
  td: 'tableCell',
};

const HOLDS_WORDS = /^(paragraph|heading|codeBlock)$/;
const HOLDS_ITEMS = /^(bulletList|orderedList|table|tableRow)$/;
const isInline = ({ type }: RichNode) => type === 'text' || type === 'hardBreak';

/** Wraps words between blocks into paragraphs of their own. A picture within a paragraph splits it. */
function wrap(nodes: RichNode[], shell: RichNode = { type: 'paragraph' }): RichNode[] {
  const blocks: RichNode[] = [];
  let line: RichNode[] = [];
  for (const node of nodes) {
    if (!isInline(node)) {
      blocks.push(node);
      line = [];
      continue;
    }
    if (line.length === 0) blocks.push({ ...shell, content: line });
    line.push(node);
  }
  return blocks.length > 0 ? blocks : [shell];
}

/** The words of a text. Line breaks around blocks say nothing. */
function wordsOf(text: string, marks: Marks): RichNode[] {
  const words = text.replace(/^\n+/, '').replace(LAST_LINES, '').replaceAll('\n', ' ');
  return words ? [{ type: 'text', text: words, ...(marks.length > 0 && { marks }) }] : [];
}

function markOf(tag: string, node: XmlNode): Marks {
  const type = MARKS[tag];
  if (!type) return [];
  if (type !== 'link') return [{ type }];
  const href = attribute(node, 'href');
  return isSafeLink(href) ? [{ type, attrs: { href } }] : [];
}

/** A picture, or its name where it cannot be shown. */
function pictureOf(element: XmlNode): RichNode {
  const [src, alt] = [attribute(element, 'src'), attribute(element, 'alt')];
  return isSafePicture(src) ? { type: 'image', attrs: { src, alt } } : { type: 'text', text: pictureName(alt) };
}

/** How large these attributes may be. */
const NUMBERS = { start: 1e9, colspan: 1000, rowspan: 1000 };

/** The attributes of a block, where they are not the usual ones. */
function attributesOf(element: XmlNode) {
  const [, level] = /^h([1-6])$/.exec(tagOf(element)) ?? [];
  const textAlign = /^(center|right)$/.exec(attribute(element, 'align'))?.[0];
  const type = /^[aAiI]$/.exec(attribute(element, 'type'))?.[0];
  const numbers = Object.entries(NUMBERS).flatMap(([name, most]) => {
    const number = Math.min(Math.trunc(Number(attribute(element, name))), most);
    return number > 1 ? [[name, number]] : [];
  });
  const attrs = {
    ...(level && { level: Math.min(Number(level), 3) }),
    ...(textAlign && { textAlign }),
    ...(type && { type }),
    ...Object.fromEntries(numbers),
  };
  return Object.keys(attrs).length > 0 && { attrs };
}

function nodesOf(element: XmlNode, marks: Marks): RichNode[] {
  const tag = tagOf(element);
  if (tag === '#text') return wordsOf(String(element[tag]), marks);
  if (tag === 'br') return [{ type: 'hardBreak' }];
  if (tag === 'img') return [pictureOf(element)];
  if (tag === 'input') return [{ type: 'text', text: attribute(element, 'checked') ? '☒' : '☐' }];
  const type = /^h[1-6]$/.test(tag) ? 'heading' : BLOCKS[tag];
  const inside = () => childrenOf(element).flatMap((child) => nodesOf(child, [...marks, ...markOf(tag, element)]));
  if (!type) return inside().map((node) => (node.text ? { ...node, text: shifted(node.text, tag) } : node));
  const shell = { type, ...attributesOf(element) };
  if (type === 'horizontalRule') return [shell];
  if (type === 'codeBlock') return [{ ...shell, content: [{ type: 'text', text: codeOf(element).trimEnd() }] }];
  if (HOLDS_WORDS.test(type)) return wrap(inside(), shell);
  const content = inside();
  return [{ ...shell, content: HOLDS_ITEMS.test(type) ? content.filter((node) => !isInline(node)) : wrap(content) }];
}

const codeOf = (node: XmlNode): string => String(node['#text'] ?? childrenOf(node).map(codeOf).join(''));

/** Reads the markup that other converters write: it is well formed, and its words are escaped. */
export const richDocFromHtml = (html: string): RichDoc => ({
  type: 'doc',
  content: wrap(parseXml(html).flatMap((node) => nodesOf(node, []))),
});

export const richDocFromMarkdown = (text: string) => richDocFromHtml(render(text));
