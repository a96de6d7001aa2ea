import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { onForeground } from '@/platform/onForeground';

import { useMeetStore } from './meet.store';

/** Does something whenever the person comes to the page, or back to the app. */
export function useVisits(onVisit: () => void): void {
  useFocusEffect(() => {
    onVisit();
    return onForeground(onVisit);
  });
}

/** Keeps a list of the store fresh. Tells whether it has been there at all: before that, nobody knows how long it is. */
export function useFreshList(isThere: boolean, load: () => Promise<void>): boolean {
  const clearError = useMeetStore((s) => s.clearError);
  const [loaded, setLoaded] = useState(isThere);
  useVisits(async () => {
    clearError();
    await load();
    if (!useMeetStore.getState().error) setLoaded(true);
  });
  return loaded;
}
