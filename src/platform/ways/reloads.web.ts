import type * as Phone from './reloads';

const KEY = 'qv-screens';

export const reloads: typeof Phone.reloads = {
  // Another page may have been here since. Then the app begins anew.
  read: () => (globalThis.history?.state?.step === undefined ? null : sessionStorage.getItem(KEY)),
  write: (text) => {
    sessionStorage.removeItem(KEY);
    if (text) sessionStorage.setItem(KEY, text);
  },
};
