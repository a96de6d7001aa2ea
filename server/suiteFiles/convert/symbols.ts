import { codePoint } from 'dingbat-to-unicode';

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
  '\uf04a': '☺',
  '\uf0df': '←',
  '\uf0e0': '→',
  '\uf0e1': '↑',
  '\uf0e2': '↓',
  '\uf0e8': '➔',
  '\uf0d8': '➢',
  '\uf0a7': '▪',
  '\uf0b7': '•',
};

/** The signs of the font that office programs use for mathematics and Greek, such as "≥", by their code points there. */
const inSymbolFont = (sign: string) => codePoint('Symbol', sign.charCodeAt(0) - 0xf000)?.string;

export const withSymbols = (text: string) =>
  text.replace(
    /[\u{1f5f6}-\u{1f5f9}\u{1f78e}\u{1f78f}\u{1f86a}\u2b9a\uf020-\uf0ff]/gu,
    (sign) => SYMBOLS[sign] ?? inSymbolFont(sign) ?? sign,
  );
