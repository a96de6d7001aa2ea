import { useState } from 'react';

import type * as Elsewhere from './useFade';

/**
 * While something fades away, iOS opens nothing else, or leaves an unseen layer that takes every tap. So it fades in,
 * and goes at once.
 */
export const useFade: typeof Elsewhere.useFade = () => {
  const [isShown, setShown] = useState(false);
  return { animationType: isShown ? 'none' : 'fade', onShow: () => setShown(true) };
};
