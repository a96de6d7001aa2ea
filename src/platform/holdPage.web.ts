import type * as Phone from './holdPage';

/** Until the function that it gives is called, the browser asks before it closes or reloads the page. */
export const holdPage: typeof Phone.holdPage = () => {
  const ask = (event: BeforeUnloadEvent) => event.preventDefault();
  addEventListener('beforeunload', ask);
  return () => removeEventListener('beforeunload', ask);
};
