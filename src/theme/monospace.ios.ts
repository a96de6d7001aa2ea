export const MONOSPACE = 'Menlo';
