import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { keepFresh } from '@/ui/loading/keepFresh';

import { useMeetStore } from './meet.store';

/**
 * Loads a list of the store again whenever the screen comes to the front, and tells whether it was there before: until
 * then, its size is unknown. The frame says what went wrong, and offers another try where there is nothing to show.
 */
export function useFresh(isThere: boolean, load: () => Promise<void>) {
  const clearError = useMeetStore((s) => s.clearError);
  const error = useMeetStore((s) => s.error);
  const [loaded, setLoaded] = useState(isThere);
  const [missing, setMissing] = useState<string | null>(null);
  const reload = async () => {
    clearError();
    await load();
    const failure = useMeetStore.getState().error;
    setMissing(failure);
    if (!failure) setLoaded(true);
  };
  useFocusEffect(() => keepFresh(reload));
  const isMissing = error !== null && error === missing;
  const frame = {
    loaded: { loading: false, error: isMissing ? error : null, reload },
    error: isMissing ? null : error,
  };
  return { loaded, waiting: !loaded && !error, frame };
}
