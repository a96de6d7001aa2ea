import { attribute, childrenOf, elements, valueIn, type XmlNode } from './xml';

type List = { starts: Map<number, number>; counts: number[] };

/** The numbers at which the levels of a list begin. */
const startsOf = (list: XmlNode, level: RegExp, start: RegExp) =>
  elements(childrenOf(list), level)
    .filter((one) => valueIn(one, /^w:numFmt$/) !== 'bullet')
    .map((one) => [Number(attribute(one, 'w:ilvl')), Number(valueIn(one, start) || 1)] as const);

/** The lists of a letter by their ids. Some share their numbers, and those with a start of their own count by themselves. */
function listsOf(numbering: XmlNode[]) {
  const shared = new Map<string, List>();
  for (const one of elements(numbering, /^w:abstractNum$/)) {
    const starts = new Map(startsOf(one, /^w:lvl$/, /^w:start$/));
    shared.set(attribute(one, 'w:abstractNumId'), { starts, counts: [] });
  }
  return new Map(
    elements(numbering, /^w:num$/).map((one) => {
      const list = shared.get(valueIn(one, /^w:abstractNumId$/)) ?? { starts: new Map(), counts: [] };
      const own = startsOf(one, /^w:lvlOverride$/, /^w:startOverride$/).filter(([level]) => list.starts.has(level));
      const itself = { starts: new Map([...list.starts, ...own]), counts: [] };
      return [attribute(one, 'w:numId'), own.length > 0 ? itself : list];
    }),
  );
}

const NUMBERING = /<w:(numId|ilvl|pStyle)\s[^<>]*?w:val="([^"]*)"/g;
const readNumbering = (properties: string) =>
  Object.fromEntries([...properties.matchAll(NUMBERING)].map(([, name, value]) => [name, value]));

/**
 * The number of each paragraph is nowhere in a letter: its lists count on, whatever stands between their items. So a mark
 * is set at each numbered one, which `withNumbers` finds again.
 */
export function markNumbers(document: string, numbering: XmlNode[], styles: XmlNode[]) {
  const lists = listsOf(numbering);
  const byStyle = new Map(
    elements(styles, /^w:style$/).map((style) => [
      attribute(style, 'w:styleId'),
      { numId: valueIn(style, /^w:numId$/), ilvl: valueIn(style, /^w:ilvl$/) },
    ]),
  );
  return document.replace(/<w:pPr>.*?<\/w:pPr>/gs, (properties) => {
    const { pStyle = '', ...own } = readNumbering(properties);
    const { numId = '', ilvl } = { ...byStyle.get(pStyle), ...own };
    const level = Number(ilvl || 0);
    const { starts, counts } = lists.get(numId) ?? {};
    const start = starts?.get(level);
    if (!counts || start === undefined) return properties;
    const number = (counts[level] ?? start - 1) + 1;
    counts.splice(level, counts.length, number); // The levels below begin anew.
    return `${properties}<w:bookmarkStart w:id="0" w:name="number-${number}"/>`;
  });
}

/** Has the lists begin where their marks say, and parts those that only stand next to each other. */
export const withNumbers = (html: string) =>
  html
    .replaceAll('</li><li><a id="number-1"></a>', '</li></ol><ol><li>')
    .replace(/<ol><li><a id="number-(\d+)"><\/a>/g, '<ol start="$1"><li>');
