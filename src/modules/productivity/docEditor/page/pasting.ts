import type { Slice } from 'prosemirror-model';
import { Plugin } from 'prosemirror-state';
import { isInTable } from 'prosemirror-tables';

const MARKER = 'mso-list:Ignore';
const levelOf = (line: Element) => Number(/mso-list:[^;]*level(\d)/.exec(line.getAttribute('style') ?? '')?.[1] ?? 0);

/** Some office programs copy lists as paragraphs with a number or a dot in front. */
export function withLists(html: string) {
  if (!html.includes(MARKER)) return html;
  const page = new DOMParser().parseFromString(html, 'text/html');
  /** The open lists, the innermost last. */
  let lists: Element[] = [];
  for (const line of page.querySelectorAll('p, h1, h2, h3, table')) {
    const level = levelOf(line);
    const marker = line.querySelector(`[style*="${MARKER}"]`);
    if (!level || !marker) {
      lists = [];
      continue;
    }
    lists = lists.slice(0, level);
    if (lists.length < level) {
      const list = page.createElement(/[\p{L}\d]/u.test(marker.textContent ?? '') ? 'ol' : 'ul');
      const above = lists.at(-1)?.lastElementChild;
      if (above) above.append(list);
      else line.before(list);
      lists.push(list);
    }
    marker.remove();
    const item = page.createElement('li');
    lists.at(-1)?.append(item);
    item.append(line);
  }
  return page.body.innerHTML;
}

const textOf = ({ content }: Slice) => content.textBetween(0, content.size, '\n\n');

/** What was copied here comes back whole, with all that a clipboard does not hold. */
export function ownPieces() {
  let copied: Slice | undefined;
  const isOwn = (clipboard: DataTransfer | null) =>
    copied &&
    clipboard?.getData('text/html').includes('data-pm-slice') &&
    clipboard.getData('text/plain').replace(/\r/g, '') === textOf(copied);
  return new Plugin({
    props: {
      transformCopied: (slice) => {
        copied = slice;
        return slice;
      },
      handlePaste: (view, { clipboardData }) => {
        if (!copied || isInTable(view.state) || !isOwn(clipboardData)) return false;
        view.dispatch(view.state.tr.replaceSelection(copied).scrollIntoView());
        return true;
      },
    },
  });
}
