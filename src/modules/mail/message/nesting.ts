/** A comment, or a tag with its attributes, as browsers find them. It always takes all that it has looked at. */
const TAG =
  /<!--(?:-?>|.*?(?:--!?>|$))|<(\/?)([a-z][^\s/>]*)(?:[\s/]+|(?:=[^\s/>=]*|[^\s/>=]+)(?:\s*=\s*(?:"[^"]*(?:"|$)|'[^']*(?:'|$)|[^\s"'>][^\s>]*)?)?)*/gis;

export const words = (text: string) => new Set(text.split(' '));
const END_BY_THEMSELVES = words(
  'p br hr img li dt dd td th tr tbody thead tfoot col wbr input meta link base area source option',
);
/** What is left open of these is put into each paragraph that follows. */
const FORMATS = words('a b big code em font i nobr s small strike strong tt u');
/** What ends within these was not begun outside of them. */
const ROOMS = words('table object applet marquee template svg math select');

const MOST_OPEN = 1000;
/** What that costs grows with the square of their number. So much takes about a second. */
const MOST_WORK = 20_000_000;

/** Whether reading a body holds up everything else: browsers go through all that is open at each further element. */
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
