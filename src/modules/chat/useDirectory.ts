import { useEffect } from 'react';

import { memberName } from '@/shared/directory';

import { useChatStore } from './store/chat.store';

/** Loads the colleagues, by whose names chats go, where they are not here yet. */
export function useDirectory() {
  const count = useChatStore((s) => s.directory.length);
  const loadDirectory = useChatStore((s) => s.loadDirectory);
  useEffect(() => {
    if (count === 0) void loadDirectory();
  }, [count, loadDirectory]);
}

/** The colleagues by their ids, also those who are away or have not come yet. Whoever has no name goes by their address. */
export function useMembersById() {
  const directory = useChatStore((s) => s.directory);
  const absent = useChatStore((s) => s.absent);
  const people = [...directory, ...absent];
  return new Map(people.map((member) => [member.id, { ...member, fullName: memberName(member) }]));
}
