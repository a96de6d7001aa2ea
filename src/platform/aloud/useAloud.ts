import { useEffect } from 'react';

import { sayAloud } from './sayAloud';

/**
 * Reads a text aloud at once. On phones, the role of an alert or a status does not. Browsers need it only for disabled
 * buttons, of which they say nothing.
 */
export function useAloud(text: string | null, _isOff = false): void {
  useEffect(() => {
    if (text) sayAloud(text);
  }, [text]);
}
