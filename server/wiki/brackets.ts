/** A page names others as "[[title]]". */
const NAMED = /\[\[([^[\]\n]{1,200})\]\]/g;

export const namesIn = (text = ''): string[] => [
  ...new Set([...text.matchAll(NAMED)].map(([, name = '']) => name.trim())),
];

/** Where nobody can follow the names, as in an answer, they stand alone. */
export const withoutBrackets = (text: string) => text.replace(NAMED, '$1');
