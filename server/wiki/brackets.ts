/** A page names others as "[[title]]". */
const NAMED = /\[\[([^[\]\n]{1,200})\]\]/g;

export const namesIn = (text = ''): string[] => [
  ...new Set([...text.matchAll(NAMED)].map(([, name = '']) => name.trim())),
];

/** A text with the names of pages, but without brackets, where nobody can follow them. */
export const withoutBrackets = (text: string) => text.replace(NAMED, '$1');
