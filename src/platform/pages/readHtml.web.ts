import type * as Phone from './readHtml';

const read = (node: ChildNode): Phone.HtmlPiece => ({
  name: node.nodeName.toLowerCase(),
  text: node.nodeType === Node.TEXT_NODE ? (node.nodeValue ?? '') : '',
  attributes: node instanceof Element ? Array.from(node.attributes, ({ name, value }) => [name, value]) : [],
  get inside() {
    return Array.from(node.childNodes, read);
  },
});

export const readHtml: typeof Phone.readHtml = (html) =>
  Array.from(new DOMParser().parseFromString(html, 'text/html').body.childNodes, read);
