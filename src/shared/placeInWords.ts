import { capitalized } from './basics/capitals';

/** "supportEmail" as people would say it: "support email". */
export const nameInWords = (name: string) =>
  name
    .replace(/Ids$/, 's')
    .replace(/(Cents|Minor|Bps|Min|Keys?|Id)$/, '')
    .replace(/[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`);

const oneOf = (names: string) => names.replace(/(?<=ss)es$|s$/, '');

/** Where in a request something will not do, as whoever has filled in its form would say it: "Address 2, postal code". */
export function placeInWords(path: (string | number)[]) {
  const parts = path.map((part, at) => {
    if (typeof part === 'number') return `${part + 1},`;
    return typeof path[at + 1] === 'number' ? oneOf(nameInWords(part)) : nameInWords(part);
  });
  const words = parts.join(' ').replace(/,$/, '');
  return capitalized(words.replace(/(\w+) (\d+), \1$/, '$1 $2')); // "Email 1", not "Email 1, email".
}
