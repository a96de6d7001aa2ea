import { apiClient } from '@/api/client';

import { useLoaded } from './useLoaded';

/** Everybody in the organisation (the directory). Asked for once for all modules. */
export const useMembers = () =>
  useLoaded(['suite', 'members'], apiClient.listDirectoryMembers, 'Could not load the people of your organization.');
