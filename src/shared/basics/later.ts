const MARK = ';later';

/** The idempotency key of a request whose answer got lost, once the person has done something else in its place. */
export const later = (key: string) => `${firstKey(key)}${MARK}`;
export const isLater = (key: string) => key.endsWith(MARK);
export const firstKey = (key: string) => (isLater(key) ? key.slice(0, -MARK.length) : key);

/** The refusal for somebody who has corrected a request that did arrive. */
export const HAS_ARRIVED =
  'Your first try has arrived after all; only its answer got lost. Tap again if you want this one, too.';
