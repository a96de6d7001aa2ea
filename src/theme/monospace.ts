/** The face for keys, codes and addresses, in which every letter is as wide as the others. */
export const MONOSPACE = 'monospace';
