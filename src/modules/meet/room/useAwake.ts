import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

import { onForeground } from '@/platform/onForeground';

/** Keeps the screen on during a call: a phone that goes dark drops it. */
export function useAwake(isInCall: boolean) {
  useEffect(() => {
    if (!isInCall) return;
    const wake = () => activateKeepAwakeAsync('call').catch(() => {});
    let isAwake = wake();
    const stop = onForeground(() => {
      isAwake = wake(); // Browsers drop the wake lock when another page is in front.
    });
    return () => {
      stop();
      // A browser that is still about to grant the wake lock would keep it for ever.
      void isAwake.then(() => deactivateKeepAwake('call')).catch(() => {});
    };
  }, [isInCall]);
}
