import { AppState } from 'react-native';

/** Calls the listener when the person leaves the app, which may end there, until the returned function is called. */
export function onBackground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => state !== 'active' && listener());
  return () => subscription.remove();
}
