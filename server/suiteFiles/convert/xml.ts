import { XMLParser } from 'fast-xml-parser';

/** An element or a text, as the parser gives them: { p: [children], ':@': { attributes } } or { '#text': 'words' }. */
export type XmlNode = Record<string, unknown>;

const parser = new XMLParser({
  preserveOrder: true,
  ignoreAttributes: false,
  attributeNamePrefix: '',
  trimValues: false,
  parseTagValue: false,
});

export const parseXml = (text: string): XmlNode[] => parser.parse(text);

export const tagOf = (node: XmlNode) => Object.keys(node).find((key) => key !== ':@') ?? '';

export const childrenOf = (node: XmlNode): XmlNode[] => {
  const inside = node[tagOf(node)];
  return Array.isArray(inside) ? inside : [];
};

export const attribute = (node: XmlNode, name: string) => String((node[':@'] as XmlNode | undefined)?.[name] ?? '');

/** The outermost elements with such a tag, in their order. */
export const elements = (nodes: XmlNode[], tag: RegExp): XmlNode[] =>
  nodes.flatMap((node) => (tag.test(tagOf(node)) ? [node] : elements(childrenOf(node), tag)));
