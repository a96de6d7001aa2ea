import MarkdownIt from 'markdown-it';

import { isSafeLink, isSafePicture, LAST_LINES, type RichDoc, type RichNode } from '@/shared';

import { attribute, childrenOf, parseXml, tagOf, type XmlNode } from './xml';

type Marks = NonNullable<RichNode['marks']>;

const MARKS: Record<string, string> = {
  strong: 'bold',
  em: 'italic',
  u: 'underline',
  s: 'strike',
  code: 'code',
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

/** Words between blocks get a paragraph of their own, and a picture within a paragraph splits it. */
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

/** The line breaks around blocks say nothing. */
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

/** What cannot be shown is at least named. */
function pictureOf(element: XmlNode): RichNode {
  const [src, alt] = [attribute(element, 'src'), attribute(element, 'alt')];
  return isSafePicture(src) ? { type: 'image', attrs: { src, alt } } : { type: 'text', text: `[${alt || 'Image'}]` };
}

function nodesOf(element: XmlNode, marks: Marks): RichNode[] {
  const tag = tagOf(element);
  if (tag === '#text') return wordsOf(String(element[tag]), marks);
  if (tag === 'br') return [{ type: 'hardBreak' }];
  if (tag === 'img') return [pictureOf(element)];
  const level = Number(/^h([1-6])$/.exec(tag)?.[1]);
  const type = level ? 'heading' : BLOCKS[tag];
  const inside = () => childrenOf(element).flatMap((child) => nodesOf(child, [...marks, ...markOf(tag, element)]));
  if (!type) return inside();
  const shell = { type, ...(level && { attrs: { level: Math.min(level, 3) } }) };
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

const markdown = new MarkdownIt({ html: false, xhtmlOut: true });
markdown.renderer.rules.softbreak = () => ' ';
markdown.renderer.rules.hardbreak = () => '<br />';

export const richDocFromMarkdown = (text: string) => richDocFromHtml(markdown.render(text));
