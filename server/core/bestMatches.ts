/**
 * The items that hold any of the words, the best one first (ranking).
 * A word says more when few of them hold it, and when it stands in the title.
 */
export function bestMatches<Item>(
  items: Item[],
  q: string,
  textsOf: (item: Item) => { title: string; text: string },
): Item[] {
  const texts = items.map((item) => {
    const { title, text } = textsOf(item);
    return { item, title: title.toLowerCase(), text: `${title} ${text}`.toLowerCase() };
  });
  const weights = new Map<Item, number>();
  for (const word of new Set(q.toLowerCase().match(/[\p{L}\p{N}]+/gu))) {
    const holding = texts.filter(({ text }) => text.includes(word));
    for (const { item, title } of holding)
      weights.set(item, (weights.get(item) ?? 0) + (title.includes(word) ? 2 : 1) / holding.length);
  }
  return [...weights].sort(([, one], [, other]) => other - one).map(([item]) => item);
}

/** The line of a text that holds most of the words. */
export function passageWith(q: string, text: string): string | undefined {
  const words = q.toLowerCase().match(/[\p{L}\p{N}]{3,}/gu) ?? [q.toLowerCase().trim()];
  const held = (line: string) => words.filter((word) => line.toLowerCase().includes(word)).length;
  const lines = text.split('\n').map((line) => line.replace(/^[#>*\s-]+/, '').trim());
  const best = lines.reduce((first, line) => (held(line) > held(first) ? line : first), '');
  return best.slice(0, 300) || undefined;
}
