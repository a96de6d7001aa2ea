const MARK = ';later';

/** The key of a request whose answer got lost, once the person has done something else in its place. */
export const later = (key: string) => `${firstKey(key)}${MARK}`;
export const isLater = (key: string) => key.endsWith(MARK);
export const firstKey = (key: string) => (isLater(key) ? key.slice(0, -MARK.length) : key);
