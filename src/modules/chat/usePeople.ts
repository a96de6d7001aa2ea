import { useAuthStore } from '@/session/auth.store';
import { memberName } from './format';
import { useChatStore } from './store/chat.store';
import { useDirectory } from './useDirectory';

/** Everybody whom a person can write to, found by name or address. */
export function usePeople(search: string) {
  useDirectory();
  const directory = useChatStore((s) => s.directory);
  const myId = useAuthStore((s) => s.user?.id);
  const words = search.trim().toLowerCase();
  return directory
    .filter(({ id, status }) => id !== myId && status === 'active')
    .filter(({ fullName = '', email = '' }) => [fullName, email].some((text) => text.toLowerCase().includes(words)))
    .sort((a, b) => memberName(a).localeCompare(memberName(b)));
}
