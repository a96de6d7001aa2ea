import { useAuthStore } from '@/session/auth.store';
import type { ChatSpace } from '@/shared/chat';

import { dmPeerId } from './format';
import { useChatStore } from './store/chat.store';

/**
 * Tells why nobody would read what is written to the other person of a conversation: they no longer work here, or can't
 * sign in for now.
 */
export function useAbsence() {
  const absent = useChatStore((s) => s.absent);
  const myId = useAuthStore((s) => s.user?.id);
  return (space: ChatSpace) => {
    if (space.kind !== 'dm') return undefined;
    if (space.name !== null) return 'removed'; // A removed person has left only a name.
    const peerId = dmPeerId(space, myId);
    return absent.some(({ id, status }) => id === peerId && status === 'disabled') ? 'disabled' : undefined;
  };
}
