import type * as Phone from './holdPage';

/** A page that is still there after this has not been left, such as one that was held for a download. */
const LONGEST_WAY_OUT = 10_000;

let hasAsked = false;
let limit: ReturnType<typeof setTimeout> | undefined;

/** Whether the page ends because the person has said so: what is unsaved there is discarded. Whoever stays works on. */
export const isLeaving: typeof Phone.isLeaving = () => hasAsked;

const stay = () => {
  clearTimeout(limit);
  hasAsked = false;
};
// The browser's own way back is such a sign, too.
for (const sign of ['pointerdown', 'keydown', 'popstate'])
  globalThis.addEventListener?.(sign, stay, { capture: true, passive: true });

/** Until the function that it gives is called, the browser asks before it closes or reloads the page. */
export const holdPage: typeof Phone.holdPage = () => {
  const ask = (event: BeforeUnloadEvent) => {
    event.preventDefault();
    stay();
    hasAsked = true;
    // The page stands still while the question does, and the time counts from the answer.
    limit = setTimeout(() => {
      limit = setTimeout(stay, LONGEST_WAY_OUT);
    });
  };
  addEventListener('beforeunload', ask);
  return () => removeEventListener('beforeunload', ask);
};
