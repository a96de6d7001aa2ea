/** The beginning of a text, at most so long. No emoji is cut in half. */
export const cut = (text: string, most: number) => text.slice(0, most).replace(/[\ud800-\udbff]$/, '');
