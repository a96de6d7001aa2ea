import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/useLoaded';

/** What the home screen shows, and of which other screens need the first space. */
export const useWikiOverview = (fallback?: string) => useLoaded(['wiki', 'overview'], apiClient.wikiOverview, fallback);
