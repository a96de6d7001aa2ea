import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Loads a screen anew when somebody comes back to it, and forgets why something failed before. */
export function useFreshVisit(forget: () => void) {
  const isFocused = useIsFocused();
  const begin = useEffectEvent(forget);
  useEffect(() => {
    if (isFocused) begin();
  }, [isFocused]);
}
