import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { useMeetStore } from './meet.store';

/** Loads a list of the store whenever the page is opened. Tells whether it has been there at all. */
export function useLoadedOnFocus(isThere: boolean, load: () => Promise<void>): boolean {
  const clearError = useMeetStore((s) => s.clearError);
  const [loaded, setLoaded] = useState(isThere);
  useFocusEffect(() => {
    let left = false;
    clearError();
    void load().then(() => left || setLoaded(true));
    return () => {
      left = true;
    };
  });
  return loaded;
}
