import { AppState } from 'react-native';

/** Hears when the person comes back to the app. */
export const onForeground = (listener: () => void): void =>
  void AppState.addEventListener('change', (state) => state === 'active' && listener());
