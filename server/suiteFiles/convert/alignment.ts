import { attribute, elements, valueIn, type XmlNode } from './xml';

/** Marks a paragraph that runs from the right to the left: there, "right" means something else. */
const IS_RTL = /<w:bidi(\/| w:val="(1|true|on)")/;

/** Paragraphs in the middle or at the right get a mark, which `withAlignment` finds again. */
export function markAlignment(document: string, styles: XmlNode[]) {
  const alignmentOf = (properties: string) => /<w:jc\s[^<>]*?w:val="([a-z]+)"/.exec(properties)?.[1];
  const byStyle = new Map(
    elements(styles, /^w:style$/).map((style) => [attribute(style, 'w:styleId'), valueIn(style, /^w:jc$/)]),
  );
  return document.replace(/<w:pPr>.*?<\/w:pPr>/gs, (properties) => {
    const style = /<w:pStyle\s[^<>]*?w:val="([^"]*)"/.exec(properties)?.[1] ?? '';
    const alignment = alignmentOf(properties) ?? byStyle.get(style);
    const isMarked = /^(center|right|end)$/.test(alignment ?? '') && !IS_RTL.test(properties);
    if (!isMarked) return properties;
    return `${properties}<w:bookmarkStart w:id="0" w:name="align-${alignment === 'center' ? alignment : 'right'}"/>`;
  });
}

export const withAlignment = (html: string) =>
  html.replace(/<(p|h\d)><a id="align-(\w+)"><\/a>/g, '<$1 align="$2">').replace(/<a id="align-\w+"><\/a>/g, '');
