import { AppState } from 'react-native';

/** Hears when the person leaves the app, until the function that it gives is called. The app may end there. */
export function onBackground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => state !== 'active' && listener());
  return () => subscription.remove();
}
