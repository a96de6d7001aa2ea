import { useState } from 'react';

import type { ChatMessage } from '@/shared/chat';

/** The messages that a person has picked out to do something with them. */
export function useSelection(messages: ChatMessage[]) {
  const [ids, setIds] = useState<ReadonlySet<string>>(new Set());
  return {
    ids,
    messages: ids.size > 0 ? messages.filter(({ id }) => ids.has(id)) : [],
    toggle: (id: string) =>
      setIds((before) => new Set(before.has(id) ? [...before].filter((other) => other !== id) : [...before, id])),
    clear: () => setIds(new Set()),
  };
}
