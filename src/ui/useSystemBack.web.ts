import { useDrawerStatus } from '@react-navigation/drawer';
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useBrowserBack } from './useBrowserBack';
import type * as Phone from './useSystemBack';

/** In a browser that is its Back, and the key for it is Escape. */
export const useSystemBack: typeof Phone.useSystemBack = (isOpen, close) => {
  const isFocused = useIsFocused();
  const isInFront = useDrawerStatus() === 'closed' && isFocused;
  useBrowserBack(close, isOpen && isInFront);
  useEffect(() => {
    if (!isOpen || !isInFront) return;
    const onKey = ({ key }: KeyboardEvent) => key === 'Escape' && close();
    addEventListener('keydown', onKey);
    return () => removeEventListener('keydown', onKey);
  }, [isOpen, isInFront, close]);
};
