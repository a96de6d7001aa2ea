import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Whoever comes back to a screen sees it loaded anew, and no longer why something failed before. */
export function useFreshVisit(forget: () => void) {
  const isFocused = useIsFocused();
  const begin = useEffectEvent(forget);
  useEffect(() => {
    if (isFocused) begin();
  }, [isFocused]);
}
