import { AppState } from 'react-native';

/** Hears when the person comes back to the app, until the function that it gives is called. */
export function onForeground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && listener());
  return () => subscription.remove();
}
