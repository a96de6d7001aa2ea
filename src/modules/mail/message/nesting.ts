/**
 * A comment, or a tag with its attributes, as browsers find them. The pattern never goes back over what it has read
 * (ReDoS).
 */
const TAG =
  /<!--(?:-?>|.*?(?:--!?>|$))|<(\/?)([a-z][^\s/>]*)(?:[\s/]+|(?:=[^\s/>=]*|[^\s/>=]+)(?:\s*=\s*(?:"[^"]*(?:"|$)|'[^']*(?:'|$)|[^\s"'>][^\s>]*)?)?)*/gis;

export const words = (text: string) => new Set(text.split(' '));
const END_BY_THEMSELVES = words(
  'p br hr img li dt dd td th tr tbody thead tfoot col wbr input meta link base area source option',
);
/** Tags that browsers open again in each following paragraph when they were left open. */
const FORMATS = words('a b big code em font i nobr s small strike strong tt u');
/** Tags that keep others apart: what ends within them was not begun outside. */
const ROOMS = words('table object applet marquee template svg math select');

const MOST_OPEN = 1000;
/** How much nesting a body may have. Its cost grows with the square of the open tags, and this takes about a second. */
const MOST_WORK = 20_000_000;

/**
 * Whether a body is nested so deep that reading it would hold up everything else: browsers go through all that is open
 * at each further element.
 */
export function isTooNested(body: string) {
  const open: string[] = [];
  let formats = 0;
  let work = 0;
  for (const [, end, name] of body.matchAll(TAG)) {
    const tag = name?.toLowerCase();
    work += formats ** 2;
    if (work > MOST_WORK) return true;
    if (!tag || END_BY_THEMSELVES.has(tag)) continue;
    const isFormat = FORMATS.has(tag);
    if (!end) {
      open.push(tag);
      if (isFormat) formats++;
      if (open.length > MOST_OPEN) return true;
      continue;
    }
    const begin = open.lastIndexOf(tag);
    const inside = begin < 0 ? [] : open.splice(begin).slice(1);
    if (inside.some((other) => ROOMS.has(other))) open.push(tag, ...inside);
    else if (begin >= 0) {
      open.push(...inside.filter((other) => isFormat || FORMATS.has(other)));
      if (isFormat) formats--;
    }
  }
  return false;
}
