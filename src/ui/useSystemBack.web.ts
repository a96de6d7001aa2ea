import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

import { catchBack } from '@/platform/catchBack';

import type * as Phone from './useSystemBack';

/** In a browser that is its Back, and Escape. */
export const useSystemBack: typeof Phone.useSystemBack = (isOpen, close) => {
  const isInFront = useIsFocused();
  const onBack = useEffectEvent(close);
  useEffect(() => (isOpen && isInFront ? catchBack(() => onBack(), 'Escape') : undefined), [isOpen, isInFront]);
};
