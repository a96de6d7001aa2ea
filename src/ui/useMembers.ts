import { apiClient } from '@/api/client';

import { queryClient } from './queryClient';
import { useLoaded } from './useLoaded';

const KEY = ['suite', 'members'] as const;

/** Everybody in the organisation (the directory). Asked for once for all modules. */
export const useMembers = () =>
  useLoaded(KEY, apiClient.listDirectoryMembers, 'Could not load the people of your organization.');

/** Before something that is no screen names one of them. */
export const loadMembers = () =>
  queryClient.prefetchQuery({
    queryKey: KEY,
    queryFn: apiClient.listDirectoryMembers,
    staleTime: Number.POSITIVE_INFINITY,
  });
