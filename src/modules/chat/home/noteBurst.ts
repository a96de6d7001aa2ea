import type { ChatMessage } from '@/shared/chat';

import { formatChatTime, formatMessageTime } from '../format';

const WINDOW = 180_000;

/** The last notes that one person wrote in one go, oldest first. */
export function noteBurst(messages: readonly ChatMessage[]): ChatMessage[] {
  const notes = messages.filter(({ deletedAt, threadId, body }) => !deletedAt && !threadId && body.trim());
  const newest = notes.at(-1);
  if (!newest) return [];
  const end = Date.parse(newest.createdAt);
  const belongs = ({ senderId, createdAt }: ChatMessage) =>
    senderId === newest.senderId && end - Date.parse(createdAt) <= WINDOW;
  return notes.slice(notes.findLastIndex((note) => !belongs(note)) + 1);
}

/** The time of a note, such as "Yesterday · 9:05 AM". Today it is the clock time alone. */
export function noteStamp(instant: string, today?: Date) {
  const [day, time] = [formatChatTime(instant, today), formatMessageTime(instant)];
  return day === time ? time : `${day} · ${time}`;
}
