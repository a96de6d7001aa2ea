import type * as Phone from './inOneWindow';

/** Pages that came without encryption have no locks. */
export const inOneWindow: typeof Phone.inOneWindow = (what, act) =>
  globalThis.navigator?.locks ? navigator.locks.request(what, act) : act();
