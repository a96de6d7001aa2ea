import { sayAloud } from '@/platform/sayAloud';

/** Screen readers say how much a search has found. */
export const sayFound = (count: number) => sayAloud(`${count || 'Nothing'} found`);
