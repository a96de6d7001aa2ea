import { useEffect } from 'react';

import type * as Phone from './useSystemBack';

/** In a browser the key for it is Escape. */
export const useSystemBack: typeof Phone.useSystemBack = (isOpen, close) => {
  useEffect(() => {
    if (!isOpen) return;
    const onKey = ({ key }: KeyboardEvent) => key === 'Escape' && close();
    addEventListener('keydown', onKey);
    return () => removeEventListener('keydown', onKey);
  }, [isOpen, close]);
};
