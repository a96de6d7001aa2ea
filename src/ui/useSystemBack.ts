import { useEffect } from 'react';
import { BackHandler } from 'react-native';

/** While something lies open over a screen, the phone's own way back closes it first. */
export function useSystemBack(isOpen: boolean, close: () => void): void {
  useEffect(() => {
    if (!isOpen) return;
    const handler = BackHandler.addEventListener('hardwareBackPress', () => {
      close();
      return true;
    });
    return () => handler.remove();
  }, [isOpen, close]);
}
