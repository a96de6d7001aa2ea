/** The monospaced font, for keys, codes and addresses. */
export const MONOSPACE = 'monospace';
