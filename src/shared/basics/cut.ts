/** The beginning of a text, with so many characters at most. No emoji is cut in half. */
export const cut = (text: string, most: number) => text.slice(0, most).replace(/[\ud800-\udbff]$/, '');
