import { AppState } from 'react-native';

/** Calls the listener when the person comes back to the app, in browsers also when the network does, until the returned function is called. */
export function onForeground(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && listener());
  return () => subscription.remove();
}
