import { useFocusEffect } from '@react-navigation/native';
import { useState } from 'react';

import { onForeground } from '@/platform/onForeground';

import { useMeetStore } from './meet.store';

/**
 * Keeps what the store holds fresh. It tells whether that has been there at all: before, nobody knows how much it is. The
 * frame says what went wrong, and offers another try where it could not be loaded.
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
  useFocusEffect(() => {
    void reload();
    return onForeground(reload);
  });
  const isMissing = error !== null && error === missing;
  const frame = {
    loaded: { loading: false, error: isMissing ? error : null, reload },
    error: isMissing ? null : error,
  };
  return { loaded, waiting: !loaded && !error, frame };
}
