import { useEffect, useRef } from 'react';

import { sayAloud } from '@/platform/aloud/sayAloud';
import { useAuthStore } from '@/session/auth.store';
import { type ChatMessage, messagePreview } from '@/shared/chat';

/** How many messages are read aloud at once. After a longer time away, nobody wants to hear all. */
const MOST = 3;

/** Has screen readers say what others write while the room is open. */
export function useHeardNews(messages: ChatMessage[]): void {
  const myId = useAuthStore((s) => s.user?.id);
  const newest = useRef(messages.at(-1));
  useEffect(() => {
    const known = newest.current;
    newest.current = messages.at(-1);
    if (!known) return;
    const news = messages.filter(({ senderId, createdAt }) => senderId !== myId && createdAt > known.createdAt);
    for (const message of news.slice(-MOST))
      sayAloud(`${message.senderName}: ${message.body || messagePreview(message)}`);
  }, [messages, myId]);
}
