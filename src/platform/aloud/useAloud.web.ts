import { useEffect } from 'react';

import { sayAloud } from './sayAloud';
import type * as Phone from './useAloud';

/**
 * Reads the name of a disabled button aloud. A browser does so by itself for alerts, statuses and the button with the
 * focus.
 */
export const useAloud: typeof Phone.useAloud = (text, isOff = false) => {
  useEffect(() => {
    if (text && isOff) sayAloud(text);
  }, [text, isOff]);
};
