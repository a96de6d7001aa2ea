/**
 * Characters that turn the direction of the text after them, and one that ends texts elsewhere. With them, "fdp.exe"
 * reads "exe.pdf".
 */
const MISLEADING = /[\0\u202a-\u202e\u2066-\u2069]/g;

/** A name without misleading characters, whoever has written it: of a file, a person or a page. */
export const plainName = (name: string) => name.replace(MISLEADING, '');
