import { attribute, childrenOf, elements, valueIn, type XmlNode } from './xml';

/**
 * How a level of a list writes its numbers, and where it begins. A legal one says "1.2" also where the first level has
 * "I". It begins anew behind each item of the first `below` levels.
 */
export type Level = { start: number; format: string; text: string; isLegal: boolean; below: number; restart?: number };
/** How far each level has counted, and at which item of the letter that was. */
export type Counts = Map<number, { count: number; item: number }>;
/** Several lists may count on together, each in its own way of writing. */
export type List = { levels: Map<number, Level>; counts: Counts };

const levelOf = (node: XmlNode): Level => ({
  start: Number(valueIn(node, /^w:start$/)),
  format: valueIn(node, /^w:numFmt$/) || 'decimal',
  text: valueIn(node, /^w:lvlText$/),
  isLegal: elements([node], /^w:isLgl$/).length > 0,
  below: Number(valueIn(node, /^w:lvlRestart$/) || attribute(node, 'w:ilvl')),
});

const levelsIn = (nodes: XmlNode[]) =>
  new Map(elements(nodes, /^w:lvl$/).map((level) => [Number(attribute(level, 'w:ilvl')), levelOf(level)]));

type Numbering = { numId?: string; ilvl?: string };

/** How the paragraphs of each style are numbered. A style takes over what the one says that it is based on. */
function numberingOfStyles(styles: XmlNode[]) {
  const byId = new Map(elements(styles, /^w:style$/).map((style) => [attribute(style, 'w:styleId'), style]));
  const known = new Map<string, Numbering>();
  return function numberingOf(id: string): Numbering {
    const [style, found] = [byId.get(id), known.get(id)];
    if (found || !style) return found ?? {};
    known.set(id, {}); // Two styles may be based on each other.
    const [numId, ilvl] = [valueIn(style, /^w:numId$/), valueIn(style, /^w:ilvl$/)];
    const own = { ...numberingOf(valueIn(style, /^w:basedOn$/)), ...(numId && { numId }), ...(ilvl && { ilvl }) };
    known.set(id, own);
    return own;
  };
}

/** The lists of a letter by their ids. */
function listsOf(numbering: XmlNode[]) {
  const kinds = elements(numbering, /^w:abstractNum$/).map((kind) => ({
    id: attribute(kind, 'w:abstractNumId'),
    levels: levelsIn(childrenOf(kind)),
    counts: new Map() as Counts,
    style: valueIn(kind, /^w:styleLink$/),
    isLike: valueIn(kind, /^w:numStyleLink$/),
  }));
  return new Map(
    elements(numbering, /^w:num$/).map((list): [string, List] => {
      const named = kinds.find(({ id }) => id === valueIn(list, /^w:abstractNumId$/));
      const kind = named?.isLike ? kinds.find(({ style }) => style === named.isLike) : named;
      const levels = new Map(kind?.levels);
      for (const own of elements(childrenOf(list), /^w:lvlOverride$/)) {
        const at = Number(attribute(own, 'w:ilvl'));
        const level = levelsIn([own]).get(at) ?? levels.get(at);
        const restart = valueIn(own, /^w:startOverride$/);
        if (level) levels.set(at, { ...level, ...(restart && { restart: Number(restart) }) });
      }
      return [attribute(list, 'w:numId'), { levels, counts: kind?.counts ?? new Map() }];
    }),
  );
}

/** Lists have nine levels. */
const DEEPEST = 8;
const NUMBERING = /<w:(numId|ilvl|pStyle)\s[^<>]*?w:val="([^"]*)"/g;
const readNumbering = (properties: string) =>
  Object.fromEntries([...properties.matchAll(NUMBERING)].map(([, name, value]) => [name, value]));
/** Marks a paragraph that somebody has deleted while changes were tracked. */
const IS_DELETED = /<w:(del|moveFrom)\s/;

/** Finds the list to which a paragraph belongs by its properties, and its level there. */
export function itemsOf(numbering: XmlNode[], styles: XmlNode[]) {
  const numberingOf = numberingOfStyles(styles);
  const lists = listsOf(numbering);
  return function itemIn(properties: string) {
    if (IS_DELETED.test(properties)) return undefined;
    const { pStyle = '', ...own } = readNumbering(properties);
    const { numId = '', ilvl } = { ...numberingOf(pStyle), ...own };
    const [list, depth] = [lists.get(numId), Number(ilvl || 0)];
    const level = list?.levels.get(depth);
    return list && level && depth <= DEEPEST ? { list, level, depth } : undefined;
  };
}
