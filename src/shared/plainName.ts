/** Marks that turn the direction of what follows, and one that ends texts elsewhere. With them, "fdp.exe" reads "exe.pdf". */
const MISLEADING = /[\0\u202a-\u202e\u2066-\u2069]/g;

/** A name as it is, whoever has written it: of a file, a person or a page. */
export const plainName = (name: string) => name.replace(MISLEADING, '');
