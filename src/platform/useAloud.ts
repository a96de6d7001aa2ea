import { useEffect } from 'react';

import { sayAloud } from './sayAloud';

/**
 * Tells those who hear the screen at once. On phones, the role of an alert or a status does not. Browsers need it only
 * for what is off: they say nothing of a button that can't be pressed.
 */
export function useAloud(text: string | null, _isOff = false): void {
  useEffect(() => {
    if (text) sayAloud(text);
  }, [text]);
}
