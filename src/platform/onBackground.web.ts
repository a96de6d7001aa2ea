import type * as Phone from './onBackground';

const page = globalThis.document as Document | undefined; // Tests have no page.

export const onBackground: typeof Phone.onBackground = (listener) => {
  const look = () => page?.visibilityState === 'hidden' && listener();
  page?.addEventListener('visibilitychange', look);
  return () => page?.removeEventListener('visibilitychange', look);
};
