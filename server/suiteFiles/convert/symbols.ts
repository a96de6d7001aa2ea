/** What the symbol fonts of office programs show, and what every phone can show in its place. */
const SYMBOLS: Record<string, string> = {
  '🗹': '☑',
  '🗷': '☒',
  '🞎': '☐',
  '🞏': '☐',
  '🗸': '✓',
  '🗶': '✗',
  '🡪': '→',
  '⮚': '➢',
  // Some programs write the code points of the font itself.
  '\uf0fe': '☑',
  '\uf0fd': '☒',
  '\uf0a8': '☐',
  '\uf06f': '☐',
  '\uf0fc': '✓',
  '\uf0fb': '✗',
  '\uf0e0': '→',
  '\uf0d8': '➢',
  '\uf0a7': '▪',
  '\uf0b7': '•',
};

export const withSymbols = (text: string) =>
  text.replace(
    /[\u{1f5f6}-\u{1f5f9}\u{1f78e}\u{1f78f}\u{1f86a}\u2b9a\uf06f-\uf0fe]/gu,
    (sign) => SYMBOLS[sign] ?? sign,
  );
