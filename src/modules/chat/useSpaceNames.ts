import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';

import { spaceDisplayName } from './format';
import { useMembersById } from './useDirectory';

/** Names spaces as the signed-in person knows them. */
export function useSpaceNames() {
  const membersById = useMembersById();
  const myId = useAuthStore((s) => s.user?.id);
  return (space: ChatSpace) => spaceDisplayName(space, membersById, myId);
}
