import MarkdownIt from 'markdown-it';

import { Markup } from './page';

/** What people write is text: markup in it is shown, not obeyed, and so is a link that would run something. */
const markdown = new MarkdownIt({ html: false, linkify: true });

/** Markdown as a page shows it. Links such as "/guides/start" lead to pages under the given address. */
export function toHtml(text: string, address: string) {
  const tokens = markdown.parse(text, {});
  for (const token of tokens.flatMap(({ children }) => children ?? [])) {
    const target = String(token.attrGet('href') ?? '');
    if (/^\/(?!\/)/.test(target)) token.attrSet('href', address + target);
  }
  return new Markup(markdown.renderer.render(tokens, markdown.options, {}));
}

/** The words of a Markdown text without its marks. */
export const plainText = (text: string) =>
  markdown
    .parse(text, {})
    .map(
      ({ children, content }) =>
        children?.map((piece) => (/break$/.test(piece.type) ? ' ' : piece.content)).join('') ?? content,
    )
    .join(' ');
