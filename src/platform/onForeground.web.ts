import type * as Phone from './onForeground';

export const onForeground: typeof Phone.onForeground = (listener) =>
  globalThis.document?.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && listener());
