import type { MarkSpec, Node, NodeSpec, NodeType } from 'prosemirror-model';

import type { RichDoc, RichNode } from '@/shared/docs';

import { schema } from './schema';

const textIn = ({ text, content = [] }: RichNode): string => text ?? content.map(textIn).join(' ');

const readMarks = ({ marks }: RichNode) =>
  marks?.map((mark) => {
    const type = schema.marks[mark.type];
    return type ? type.create({ ...mark.attrs, kept: mark.attrs }) : schema.mark('strangeMark', { json: mark });
  });

function read(json: RichNode, parent: NodeType): Node[] {
  const { inlineContent } = parent;
  if (json.type === 'text' && inlineContent) return json.text ? [schema.text(json.text, readMarks(json))] : [];
  const type = schema.nodes[json.type];
  const content = type && json.content?.flatMap((child) => read(child, type));
  const known =
    type &&
    parent.contentMatch.matchType(type) &&
    type.createAndFill({ ...json.attrs, kept: json.attrs }, content, readMarks(json));
  const label = textIn(json) || `[${json.type}]`;
  return [known || schema.node(inlineContent ? 'strangeText' : 'strangeBlock', { json, label })];
}

/** Reads a stored document. Anything else becomes an empty one. */
export function readDoc(json: unknown): Node {
  const { type, attrs, content = [] } = (json ?? {}) as RichDoc;
  const { doc } = schema.nodes;
  const blocks = type === 'doc' ? content.flatMap((child) => read(child, doc)) : [];
  return doc.createAndFill({ kept: type === 'doc' ? attrs : undefined }, blocks) as Node;
}

/** The attributes that the document had, and those that differ from the usual ones. */
function writeAttributes({ kept, ...own }: Node['attrs'], { attrs: usual }: NodeSpec | MarkSpec) {
  const said = Object.entries(own).filter(([name, value]) => name in (kept ?? {}) || value !== usual?.[name]?.default);
  return kept || said.length > 0 ? { attrs: { ...kept, ...Object.fromEntries(said) } } : {};
}

const writeMarks = (node: Node) =>
  node.marks.map(({ type, attrs }) => attrs.json ?? { type: type.name, ...writeAttributes(attrs, type.spec) });

/** Writes a document as it is stored. Untouched parts come out as they went in. */
export function writeDoc(node: Node): RichNode {
  const { type, attrs, text, children } = node;
  if (attrs.json) return attrs.json;
  return {
    type: type.name,
    ...writeAttributes(attrs, type.spec),
    ...(text && { text }),
    ...(node.marks.length > 0 && { marks: writeMarks(node) }),
    ...(children.length > 0 && { content: children.map(writeDoc) }),
  };
}
