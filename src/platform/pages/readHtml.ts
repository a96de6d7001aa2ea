import { type DefaultTreeAdapterTypes, parse } from 'parse5';

/** A piece of a page: an element with its attributes, or a text. */
export type HtmlPiece = {
  name: string;
  text: string;
  attributes: [name: string, value: string][];
  inside: HtmlPiece[];
};

type Node = DefaultTreeAdapterTypes.ChildNode;

const read = (node: Node): HtmlPiece => ({
  name: node.nodeName,
  text: node.nodeName === '#text' && 'value' in node ? node.value : '',
  attributes: 'attrs' in node ? node.attrs.map(({ name, value }) => [name, value]) : [],
  get inside() {
    return 'childNodes' in node ? node.childNodes.map(read) : [];
  },
});

/** The elements and texts in the body of a page, as browsers understand it. Phones have no browser at hand that would tell. */
export function readHtml(html: string): HtmlPiece[] {
  const [page] = parse(html, { scriptingEnabled: false }).childNodes.filter(({ nodeName }) => nodeName === 'html');
  return page ? read(page).inside.flatMap((part) => (part.name === 'body' ? part.inside : [])) : [];
}
