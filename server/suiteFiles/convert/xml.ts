import { XMLParser } from 'fast-xml-parser';

import { refuse } from '../../core/refusals';

/** An element or a text, as the parser gives them: { p: [children], ':@': { attributes } } or { '#text': 'words' }. */
export type XmlNode = Record<string, unknown>;

const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  trimValues: false,
  parseTagValue: false,
  htmlEntities: true,
});

/**
 * Parses XML without the entities that it declares: they can grow without end (entity expansion), and nothing here
 * needs them.
 */
export const parseXml = (text: string): XmlNode[] =>
  text.includes('<!DOCTYPE') ? refuse(400, 'This file cannot be opened here.') : parser.parse(text);

export const tagOf = (node: XmlNode) => Object.keys(node).find((key) => key !== ':@') ?? '';

export const childrenOf = (node: XmlNode): XmlNode[] => {
  const inside = node[tagOf(node)];
  return Array.isArray(inside) ? inside : [];
};

export const attribute = (node: XmlNode, name: string) => String((node[':@'] as XmlNode | undefined)?.[name] ?? '');

/** Whether an element repeats another one, for programs that don't know that. */
const isRepeated = (node: XmlNode) => tagOf(node) === 'mc:Fallback';

/** The outermost elements with such a tag, in their order. */
export const elements = (nodes: XmlNode[], tag: RegExp): XmlNode[] =>
  nodes.flatMap((node) => {
    if (tag.test(tagOf(node))) return [node];
    return isRepeated(node) ? [] : elements(childrenOf(node), tag);
  });

/** The value of a property in a part of a document. */
export const valueIn = (node: XmlNode, property: RegExp) => {
  const [found] = elements(childrenOf(node), property);
  return found ? attribute(found, 'w:val') : '';
};

const BREAKS: Record<string, string> = {
  'a:br': '\n',
  'text:line-break': '\n',
  'text:s': ' ',
  'text:tab': ' ',
  'w:br': ' ',
  'w:cr': ' ',
  'w:ptab': ' ',
  'w:tab': ' ',
};

export const textOf = (node: XmlNode): string =>
  BREAKS[tagOf(node)] ?? String(node['#text'] ?? childrenOf(node).map(textOf).join(''));
