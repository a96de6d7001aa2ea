import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';

import { useChatStore } from './chat.store';
import { spaceDisplayName } from './format';

/** The colleagues by their ids. */
export function useMembersById() {
  const directory = useChatStore((s) => s.directory);
  return new Map(directory.map((member) => [member.id, member]));
}

/** Names spaces as the signed-in person knows them. */
export function useSpaceNames() {
  const membersById = useMembersById();
  const myId = useAuthStore((s) => s.user?.id);
  return (space: ChatSpace) => spaceDisplayName(space, membersById, myId);
}
