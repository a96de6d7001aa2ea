import type * as Phone from './inOneWindow';

/** Runs something under a lock. Pages without https have none. */
export const inOneWindow: typeof Phone.inOneWindow = (what, act) =>
  globalThis.navigator?.locks ? navigator.locks.request(what, act) : act();
