import type * as Phone from './holdPage';

/** After how many milliseconds a page that is still there has not been left, such as one that was held for a download. */
const LONGEST_WAY_OUT = 10_000;

let hasAsked = false;
let limit: ReturnType<typeof setTimeout> | undefined;

/** Whether the page ends because the person has said so: what is unsaved there is discarded. Whoever stays works on. */
export const isLeaving: typeof Phone.isLeaving = () => hasAsked;

const stay = () => {
  clearTimeout(limit);
  hasAsked = false;
};
// Any sign of the person counts, the browser's own Back too.
for (const sign of ['pointerdown', 'keydown', 'popstate'])
  globalThis.addEventListener?.(sign, stay, { capture: true, passive: true });

/** Has the browser ask before it closes or reloads the page, until the returned function is called. */
export const holdPage: typeof Phone.holdPage = () => {
  const ask = (event: BeforeUnloadEvent) => {
    event.preventDefault();
    stay();
    hasAsked = true;
    // The page stands still while the question is open, so the time counts from the answer.
    limit = setTimeout(() => {
      limit = setTimeout(stay, LONGEST_WAY_OUT);
    });
  };
  addEventListener('beforeunload', ask);
  return () => removeEventListener('beforeunload', ask);
};
