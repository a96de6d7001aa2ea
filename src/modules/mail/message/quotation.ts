import { type HtmlPiece, readHtml } from '@/platform/pages/readHtml';
import { escapeAttribute, escapeHtml, looksLikeHtml, plainText, preWrapped } from '@/shared/basics/html';

import { isTooNested, words } from './nesting';

/** Elements that may stand in a quotation. Of all others only the visible text stays. */
const QUOTED = words(
  'a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup dd del dfn div dl dt ' +
    'em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins kbd li main mark nav ol p pre q s samp ' +
    'section small span strike strong sub sup table tbody td tfoot th thead tr tt u ul var wbr',
);
const UNSEEN = words(
  '#comment script style title template iframe noembed noframes object svg math audio video datalist',
);
const WITHOUT_END = words('br col hr img wbr');

const SIMPLE = /^[\w #.,%+-]*$/;
const ATTRIBUTES: Record<string, RegExp> = {
  class: /^gmail_(quote|attr)$/,
  href: /^(https?|mailto|tel):/i,
  src: /^(https?:|cid:|data:image\/)/i,
  alt: /^/,
  title: /^/,
  ...Object.fromEntries(
    [
      ...words(
        'align bgcolor border cellpadding cellspacing color colspan dir face height lang rowspan size start type ' +
          'valign width',
      ),
    ].map((name) => [name, SIMPLE]),
  ),
};

/**
 * Styles that may stand in a quotation: how words look, and the room that they have. None of them moves words or paints
 * outside of that room.
 */
const LOOKS =
  /^(color|background(-color)?|font-(family|size|style|weight)|text-(align|decoration|transform)|white-space|display|(max-|min-)?width|(margin|padding|border)(-[a-z]+)*|list-style-type|vertical-align)$/;
const VALUE = /^(?!.*-[\d.])([\w\s#.,%-]|"[\w\s-]*"|'[\w\s-]*'|rgba?\([\d\s.,%]*\))+$/s;

const looks = (style: string) =>
  style
    .split(';')
    .map((line) => line.split(':').map((part) => part.trim()))
    .filter(
      ([name = '', value = '', ...more]) => more.length === 0 && LOOKS.test(name.toLowerCase()) && VALUE.test(value),
    )
    .map((line) => line.join(':'))
    .join(';');

function startOf({ name, attributes }: HtmlPiece) {
  const kept = attributes
    .map(([key, value]) => [key, key === 'style' ? looks(value) : value] as const)
    .filter(([key, value]) => (key === 'style' ? value : ATTRIBUTES[key]?.test(value.trim())))
    .map(([key, value]) => ` ${key}="${escapeAttribute(value)}"`);
  return `<${name}${kept.join('')}>`;
}

/** Writes pieces of a page as HTML again, without anything that could reach out of its place. */
function writePieces(pieces: HtmlPiece[]) {
  const written: string[] = [];
  const waiting: (HtmlPiece | string)[] = [...pieces].reverse();
  for (let next = waiting.pop(); next !== undefined; next = waiting.pop()) {
    if (typeof next === 'string') written.push(next);
    else if (next.name === '#text') written.push(escapeHtml(next.text));
    else if (!UNSEEN.has(next.name)) {
      const isQuoted = QUOTED.has(next.name);
      if (isQuoted) written.push(startOf(next));
      if (isQuoted && !WITHOUT_END.has(next.name)) waiting.push(`</${next.name}>`);
      for (const piece of next.inside.reverse()) waiting.push(piece);
    }
  }
  return written.join('').trim();
}

/** Whether a piece of HTML ends where the element around it does. */
const staysInside = (html: string) => {
  const [around, ...outside] = readHtml(`<div><blockquote>${html}</blockquote></div>`);
  return outside.length === 0 && around?.inside.length === 1;
};

/**
 * The content of a message as an answer quotes it. Its sender must not speak in the name of whoever answers: it brings
 * no style sheet, moves and covers nothing, and ends where its quotation ends.
 */
export function quotedContent(body = '') {
  if (!looksLikeHtml(body)) return preWrapped(body);
  const quoted = isTooNested(body) ? undefined : writePieces(readHtml(body));
  return quoted !== undefined && staysInside(quoted) ? quoted : preWrapped(plainText(body));
}
