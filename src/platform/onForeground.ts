import { AppState, DeviceEventEmitter } from 'react-native';

/** Tells the whole app that the server can be reached again. Browsers have such an event of their own, and phones none. */
export const tellOnline = () => void DeviceEventEmitter.emit('online');

/** Whether the person may look at the app. */
export const isInFront = () => AppState.currentState !== 'background';

/** Calls the listener when the person comes back to the app, or the network to them, until the returned function is called. */
export function onForeground(listener: () => void): () => void {
  const subscriptions = [
    AppState.addEventListener('change', (state) => state === 'active' && listener()),
    DeviceEventEmitter.addListener('online', listener),
  ];
  return () => {
    for (const subscription of subscriptions) subscription.remove();
  };
}
