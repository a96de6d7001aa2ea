import { useEffect } from 'react';

import { sayAloud } from '@/platform/sayAloud';

import { useSettled } from './useSettled';

/** Screen readers say how much a search has found. */
export const sayFound = (count: number) => sayAloud(`${count || 'Nothing'} found`);

/** So while somebody types, once they pause. Without a number there is nothing to say. */
export function useSayFound(count: number | undefined): void {
  const settled = useSettled(count, 1000);
  useEffect(() => {
    if (settled !== undefined) sayFound(settled);
  }, [settled]);
}
