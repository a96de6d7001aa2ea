import type * as Phone from './lastWords';

const PREFIX = 'qv-unfinished';

/** The name under which this page writes. The browser gives it back when it brings the page back. */
let own: string | undefined;

/** Locks a name for as long as the page lives, unless another page holds it, such as the one that this is a copy of. */
const hold = (name: string) =>
  new Promise<boolean>((resolve) => {
    void navigator.locks.request(name, { ifAvailable: true }, (lock) => {
      resolve(lock !== null);
      return lock && new Promise(() => {});
    });
  });

const keysOf = (name: string) => Object.keys(localStorage).filter((key) => key.startsWith(name));
const forget = (name = own) => {
  for (const key of name ? keysOf(name) : []) localStorage.removeItem(key);
};

/** Takes over the texts of all pages that are gone. */
async function takeOver(name: string) {
  const { held = [] } = await navigator.locks.query();
  for (const [at, key] of keysOf(PREFIX).entries()) {
    const text = localStorage.getItem(key);
    if (text === null || held.some((lock) => lock.name && key.startsWith(lock.name))) continue;
    localStorage.removeItem(key);
    localStorage.setItem(`${name} ${at}`, text);
  }
}

export const lastWords: typeof Phone.lastWords = {
  longest: 2_500_000, // Browsers have room for twice as much.
  read: async () => {
    if (!globalThis.navigator?.locks) return []; // Without https a session ends with its page, and so does all that was typed.
    const before = sessionStorage.getItem(PREFIX);
    const isBack = before !== null && (await hold(before));
    const name = isBack ? before : `${PREFIX} ${crypto.randomUUID()}`;
    own = name;
    if (!isBack) {
      await hold(name);
      if (before === null) await takeOver(name);
      sessionStorage.setItem(PREFIX, name); // The name is stored only now: a page that is reloaded before has taken over nothing yet.
    }
    return keysOf(name).map((key) => localStorage.getItem(key) ?? '');
  },
  write: async (text) => {
    if (!own) return;
    forget();
    localStorage.setItem(own, text);
  },
  forget: async () => forget(),
  forgetAll: async () => forget(PREFIX),
};
