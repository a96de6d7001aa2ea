import { useEffect } from 'react';

import { sayAloud } from './sayAloud';

/** Tells those who hear the screen at once. On phones, the role of an alert or a status does not. */
export function useAloud(text: string | null): void {
  useEffect(() => {
    if (text) sayAloud(text);
  }, [text]);
}
