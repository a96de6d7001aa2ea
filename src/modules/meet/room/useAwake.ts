import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

import { onForeground } from '@/platform/onForeground';

/** Keeps the screen on during a call: a phone that goes dark drops it. */
export function useAwake(isInCall: boolean) {
  useEffect(() => {
    if (!isInCall) return;
    const wake = () => void activateKeepAwakeAsync('call').catch(() => {});
    wake();
    const stop = onForeground(wake); // Browsers forget the wish when another page is in front.
    return () => {
      stop();
      deactivateKeepAwake('call').catch(() => {});
    };
  }, [isInCall]);
}
