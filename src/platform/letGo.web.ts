import { useEffect } from 'react';

import type * as Phone from './letGo';

/** A browser makes a click of it, for whatever lies under the finger by then. So only presses count that begin later. */
export const useLetGo: typeof Phone.useLetGo = () =>
  useEffect(() => {
    const listening = new AbortController();
    const options = { capture: true, signal: listening.signal };
    const begin = () => listening.abort();
    addEventListener('pointerdown', begin, options);
    // Keys and screen readers click without a pointer, and are heard.
    addEventListener('click', (click) => click.detail > 0 && click.stopPropagation(), options);
    return begin;
  }, []);
