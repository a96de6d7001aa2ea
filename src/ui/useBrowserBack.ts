import { useEffect, useEffectEvent } from 'react';

import { catchBack } from '@/platform/catchBack';

/** The browser's Back closes what lies over the screens, and leads nowhere. */
export function useBrowserBack(close: () => void): void {
  const onBack = useEffectEvent(close);
  useEffect(() => catchBack(() => onBack()), []);
}
