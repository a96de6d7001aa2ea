import type * as Phone from './onForeground';

export const onForeground: typeof Phone.onForeground = (listener) => {
  const look = () => document.visibilityState === 'visible' && listener();
  // A laptop often wakes before its network does.
  globalThis.document?.addEventListener('visibilitychange', look);
  globalThis.window?.addEventListener('online', look);
  return () => {
    globalThis.document?.removeEventListener('visibilitychange', look);
    globalThis.window?.removeEventListener('online', look);
  };
};
