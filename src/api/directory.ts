import type { DirectoryMember } from '@/shared/directory';

import type { RestClient } from './rest';

export const directoryOperations = (rest: RestClient) => ({
  listDirectoryMembers: () => rest.get<DirectoryMember[]>('/directory/members'),
});
