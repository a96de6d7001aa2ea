import { useEffect } from 'react';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { useSettled } from '@/ui/loading/useSettled';

/** Has screen readers say how much a search has found. */
export const sayFound = (count: number) => sayAloud(`${count || 'Nothing'} found`);

/** Says the number of hits once somebody pauses in typing. Without a number there is nothing to say. */
export function useSayFound(count: number | undefined): void {
  const settled = useSettled(count, 1000);
  useEffect(() => {
    if (settled !== undefined) sayFound(settled);
  }, [settled]);
}
