import { useEffect } from 'react';

import { useChatStore } from './store/chat.store';

/** Brings the colleagues by whose names chats go, where they are not here yet. */
export function useDirectory() {
  const count = useChatStore((s) => s.directory.length);
  const loadDirectory = useChatStore((s) => s.loadDirectory);
  useEffect(() => {
    if (count === 0) void loadDirectory();
  }, [count, loadDirectory]);
}

/** The colleagues by their ids, those included who are away or have not come yet. */
export function useMembersById() {
  const directory = useChatStore((s) => s.directory);
  const absent = useChatStore((s) => s.absent);
  return new Map([...directory, ...absent].map((member) => [member.id, member]));
}
