import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

/** The overview that the home screen shows. Other screens take the first space from it. */
export const useWikiOverview = (fallback?: string) => useLoaded(['wiki', 'overview'], apiClient.wikiOverview, fallback);
