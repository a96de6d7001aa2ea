import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

/** The notebooks and the tags of a person. */
export const useOverview = (fallback: string) => useLoaded(['notes', 'overview'], apiClient.notesOverview, fallback);
