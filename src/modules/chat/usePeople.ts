import { useAuthStore } from '@/session/auth.store';

import { useChatStore } from './store/chat.store';
import { useDirectory } from './useDirectory';

/** Everybody whom a person can write to. */
export function usePeople() {
  useDirectory();
  const directory = useChatStore((s) => s.directory);
  const myId = useAuthStore((s) => s.user?.id);
  return directory.filter(({ id }) => id !== myId);
}
