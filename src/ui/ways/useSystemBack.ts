import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/** Has the system's own way back close something that lies open over the screen in front. */
export function useSystemBack(isOpen: boolean, close: () => void): void {
  const isInFront = useIsFocused();
  const onBack = useEffectEvent(close);
  useEffect(() => {
    if (!isOpen || !isInFront) return;
    const handler = BackHandler.addEventListener('hardwareBackPress', () => {
      onBack();
      return true;
    });
    return () => handler.remove();
  }, [isOpen, isInFront]);
}
