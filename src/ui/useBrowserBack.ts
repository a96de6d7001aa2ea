import { useEffect, useEffectEvent } from 'react';

import { catchBack } from '@/platform/catchBack';

/** While something lies over the screens, the browser's Back closes it and leads nowhere. */
export function useBrowserBack(close: () => void, isOpen = true): void {
  const onBack = useEffectEvent(close);
  useEffect(() => (isOpen ? catchBack(() => onBack()) : undefined), [isOpen]);
}
