import type * as Phone from './onBackground';

export const onBackground: typeof Phone.onBackground = (listener) => {
  const look = () => document.visibilityState === 'hidden' && listener();
  document.addEventListener('visibilitychange', look);
  return () => document.removeEventListener('visibilitychange', look);
};
