import { apiClient } from '@/api/client';
import { queryClient } from '@/ui/loading/queryClient';
import { useLoaded } from '@/ui/loading/useLoaded';

const KEY = ['suite', 'members'] as const;

/**
 * Everybody in the organisation, loaded once for all modules. With a module's key, those who may open it: to others
 * nothing in it can be handed.
 */
export const useMembers = (module?: string) =>
  useLoaded(
    module ? [...KEY, module] : KEY,
    () => apiClient.listDirectoryMembers({ module }),
    'Could not load the people of your organization.',
  );

/** Loads the directory for code outside of screens that names people. */
export const loadMembers = () =>
  queryClient.prefetchQuery({
    queryKey: KEY,
    queryFn: () => apiClient.listDirectoryMembers(),
    staleTime: Number.POSITIVE_INFINITY,
  });
