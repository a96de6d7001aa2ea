import { useEffect } from 'react';

import { sayAloud } from './sayAloud';
import type * as Phone from './useAloud';

/** A browser reads alerts, statuses and the new name of the button with the keys aloud by itself. */
export const useAloud: typeof Phone.useAloud = (text, isOff = false) => {
  useEffect(() => {
    if (text && isOff) sayAloud(text);
  }, [text, isOff]);
};
