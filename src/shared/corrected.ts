const MARK = ';corrected';

/** The key of a request whose answer got lost, for one that asks for something else in its place. */
export const corrected = (key: string) => `${uncorrected(key)}${MARK}`;
export const isCorrected = (key: string) => key.endsWith(MARK);
export const uncorrected = (key: string) => (isCorrected(key) ? key.slice(0, -MARK.length) : key);
