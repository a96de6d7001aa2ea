import { useState } from 'react';

import type * as Elsewhere from './useFade';

/**
 * Fades modals in, but not out: while one fades away, iOS opens nothing else, or leaves an unseen layer that takes
 * every tap.
 */
export const useFade: typeof Elsewhere.useFade = () => {
  const [isShown, setShown] = useState(false);
  return { animationType: isShown ? 'none' : 'fade', onShow: () => setShown(true) };
};
