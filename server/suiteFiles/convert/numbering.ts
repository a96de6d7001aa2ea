import { ROMAN } from '@formulajs/formulajs';

import { escapeHtml } from '@/shared/basics/html';

import { type Counts, itemsOf, type Level, type List } from './numberedLists';
import type { XmlNode } from './xml';

/** Beyond this number, letters and the like are no longer readable. */
const MOST = 780;
const letters = (number: number) => String.fromCharCode(97 + ((number - 1) % 26)).repeat(Math.ceil(number / 26));
const FORMATS: Record<string, (number: number) => string> = {
  lowerLetter: letters,
  upperLetter: (number) => letters(number).toUpperCase(),
  lowerRoman: (number) => String(ROMAN(number)).toLowerCase(),
  upperRoman: (number) => String(ROMAN(number)),
  decimalZero: (number) => String(number).padStart(2, '0'),
  none: () => '',
};

const numberIn = (format: string, number: number) =>
  (number > 0 && number <= MOST && Object.hasOwn(FORMATS, format) ? FORMATS[format]?.(number) : undefined) ??
  String(number);

/** The formats that lists have here as well, as HTML names them. */
const TYPES: Record<string, string> = {
  decimal: '1',
  lowerLetter: 'a',
  upperLetter: 'A',
  lowerRoman: 'i',
  upperRoman: 'I',
};

/** Whether an item says no more than its own number, such as "2." or "b)". */
const isPlain = ({ format, isLegal, start, text }: Level, depth: number) =>
  (isLegal ? format === 'decimal' : Object.hasOwn(TYPES, format)) &&
  start > 0 &&
  new RegExp(`^%${depth + 1}[.)]?$`).test(text);

/** What stands before the words of an item: "1.2" or "(iv)". */
const labelOf = ({ text, isLegal }: Level, { levels, counts }: List) =>
  text.replace(/%(\d)/g, (_, place) => {
    const { format = '', start = 1 } = levels.get(place - 1) ?? {};
    const number = counts.get(place - 1)?.count ?? start;
    return numberIn(isLegal && !format.startsWith('decimal') ? 'decimal' : format, number);
  });

/** Whether a level begins anew, since one above it has counted on. */
function isNewAt({ counts, levels }: List, depth: number) {
  const own = counts.get(depth);
  const below = Math.min(depth, levels.get(depth)?.below ?? depth);
  return !own || [...counts].some(([at, above]) => at < below && above.item > own.item);
}

const PROPERTIES = /<w:pPr>.*?<\/w:pPr>/gs;
const UNNUMBERED = '<w:numPr><w:ilvl w:val="0"/><w:numId w:val="0"/></w:numPr></w:pPr>';

/**
 * The number of each paragraph is nowhere in a letter: its lists count on, whatever stands between their items. A list
 * that only counts 1, 2, 3 or a, b, c gets marks, which `withNumbers` finds again. The numbers of all others become text,
 * such as those of the clauses in a contract, since lists here have no "1.2" and no "(a)".
 */
export function markNumbers(document: string, numbering: XmlNode[], styles: XmlNode[]) {
  const itemIn = itemsOf(numbering, styles);
  const written = new Set<Counts>();
  for (const [properties] of document.matchAll(PROPERTIES)) {
    const { list, level, depth = 0 } = itemIn(properties) ?? {};
    if (list && level && level.format !== 'bullet' && !isPlain(level, depth)) written.add(list.counts);
  }

  let item = 0;
  function countOn(list: List, depth: number): number {
    const level = list.levels.get(depth);
    const next = isNewAt(list, depth) ? level?.start : Number(list.counts.get(depth)?.count) + 1;
    const number = level?.restart ?? next ?? 1;
    delete level?.restart;
    list.counts.set(depth, { count: number, item: ++item });
    return number;
  }

  /** The level of the last item at each depth. */
  const last = new Map<number, Level>();
  return document.replace(PROPERTIES, (properties) => {
    const { list, level, depth = 0 } = itemIn(properties) ?? {};
    if (!list || !level) return properties;
    // A level that is skipped counts as well: after "1.1.1" comes "1.2", even without a "1.1".
    for (let above = 0; above < depth; above++) if (isNewAt(list, above)) countOn(list, above);
    const number = countOn(list, depth);
    const sign = last.get(depth) === level && number !== level.start ? 'number' : 'begin';
    last.set(depth, level);
    if (level.format === 'bullet') return properties;
    if (!written.has(list.counts))
      return `${properties}<w:bookmarkStart w:id="0" w:name="${sign}-${number}-${level.format}"/>`;
    const label = labelOf(level, list).trim();
    const plain = properties.replace(/<w:numPr>.*?<\/w:numPr>/gs, '').replace('</w:pPr>', UNNUMBERED);
    return `${plain}${label && `<w:r><w:t xml:space="preserve">${escapeHtml(label)} </w:t></w:r>`}`;
  });
}

const MARK = /(<ol><li>|<(?:p|h\d)(?: [^<>]*)?>)<a id="(?:begin|number)-(\d+)-(\w+)"><\/a>/g;

/**
 * Has the lists begin where their marks say, and parts those that only stand next to each other. Headings get their
 * numbers as text.
 */
export const withNumbers = (html: string) =>
  html
    .replace(/<\/li><li>(?=<a id="begin-)/g, '</li></ol><ol><li>')
    .replace(MARK, (_, tag, number, format) =>
      tag === '<ol><li>'
        ? `<ol start="${number}" type="${TYPES[format]}"><li>`
        : `${tag}${numberIn(format, Number(number))}. `,
    );
