/*
 * Lists directory members through the given REST client, with the criteria as query, or an empty
 * object without them.
 */
import type { DirectoryMember } from '@/shared/directory';
import type { MemberCriteria } from '@/shared/requests';

import type { RestClient } from './rest';

export const directoryOperations = (rest: RestClient) => ({
  listDirectoryMembers: (criteria: MemberCriteria = {}) => rest.get<DirectoryMember[]>('/directory/members', criteria),
});
