/** Marks that turn the direction of what follows. With one, "fdp.exe" can be made to read "exe.pdf". */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/g;

/** A file's name as it is, whoever has written it. */
export const plainFileName = (name: string) => name.replace(TURNS, '');
