import type * as Phone from './onForeground';

export const onForeground: typeof Phone.onForeground = (listener) => {
  const look = () => document.visibilityState === 'visible' && listener();
  globalThis.document?.addEventListener('visibilitychange', look);
  return () => globalThis.document?.removeEventListener('visibilitychange', look);
};
