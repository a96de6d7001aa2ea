import type * as Phone from './onForeground';

export const tellOnline: typeof Phone.tellOnline = () => void globalThis.window?.dispatchEvent(new Event('online'));

export const isInFront: typeof Phone.isInFront = () => globalThis.document?.visibilityState !== 'hidden';

export const onForeground: typeof Phone.onForeground = (listener) => {
  const look = () => isInFront() && listener();
  globalThis.document?.addEventListener('visibilitychange', look);
  globalThis.window?.addEventListener('online', look);
  return () => {
    globalThis.document?.removeEventListener('visibilitychange', look);
    globalThis.window?.removeEventListener('online', look);
  };
};
