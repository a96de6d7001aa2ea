import type * as Phone from './holdPage';

let hasAsked = false;
/** Whether the page ends because the person has said so. Whoever stays goes on working in it. */
export const isLeaving = () => hasAsked;
for (const sign of ['pointerdown', 'keydown'])
  globalThis.addEventListener?.(
    sign,
    () => {
      hasAsked = false;
    },
    { capture: true, passive: true },
  );

/** Until the function that it gives is called, the browser asks before it closes or reloads the page. */
export const holdPage: typeof Phone.holdPage = () => {
  const ask = (event: BeforeUnloadEvent) => {
    event.preventDefault();
    hasAsked = true;
  };
  addEventListener('beforeunload', ask);
  return () => removeEventListener('beforeunload', ask);
};
