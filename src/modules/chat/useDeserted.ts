import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';

import { dmPeerId } from './format';
import { useChatStore } from './store/chat.store';

/** Tells whether the other person of a conversation no longer works here: nobody would read what is written there. */
export function useDeserted() {
  const absent = useChatStore((s) => s.absent);
  const myId = useAuthStore((s) => s.user?.id);
  const hasLeft = (userId: string | null) => absent.some(({ id, status }) => id === userId && status === 'disabled');
  // A removed person has left only a name.
  return (space: ChatSpace) => space.kind === 'dm' && (space.name !== null || hasLeft(dmPeerId(space, myId)));
}
