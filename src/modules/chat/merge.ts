import type { ChatMessage } from '@/shared/chat';

import { timeOf } from './format';
import type { ChatOutboxOp } from './outbox';

type List = readonly ChatMessage[];

/** Not yet confirmed by the server, which therefore does not know its id. */
export const isUnsent = ({ id }: Pick<ChatMessage, 'id'>) => id.startsWith('temp_');

/** How a message looks until the server has it. */
export function unsentMessage(
  senderId: string | null,
  { spaceId, clientMessageId = '', body = '', attachments = [], createdAt, ...reply }: Partial<ChatOutboxOp>,
): ChatMessage {
  const { replyToId = null, replyPreview } = reply;
  return {
    id: `temp_${clientMessageId}`,
    spaceId: spaceId ?? '',
    senderId: senderId ?? '',
    senderName: 'You',
    body,
    threadId: null,
    attachments,
    mentions: [],
    reactions: {},
    editedAt: null,
    deletedAt: null,
    createdAt: new Date(createdAt ?? Date.now()).toISOString(),
    clientMessageId,
    replyToId,
    replyToBody: replyPreview?.body.slice(0, 200) ?? null,
    replyToSenderId: replyPreview?.senderId ?? null,
    replyToSenderName: replyPreview?.senderName ?? null,
    isForwarded: false,
    forwardedFromName: null,
    saved: false,
    pinned: false,
    replyCount: 0,
    _status: 'sending',
  };
}

const sortByTime = (list: List) => [...list].sort((a, b) => timeOf(a.createdAt) - timeOf(b.createdAt));

const isSame = (one: ChatMessage, other: ChatMessage) =>
  one.id === other.id || Boolean(one.clientMessageId && one.clientMessageId === other.clientMessageId);

/** Puts a message in place of its earlier form, or where its time belongs. */
export function upsertMessage(list: List, message: ChatMessage): ChatMessage[] {
  const { id, clientMessageId } = message;
  const sent = clientMessageId ? list.findIndex((row) => row.clientMessageId === clientMessageId) : -1;
  const known = sent < 0 ? list.findIndex((row) => row.id === id) : sent;
  if (known >= 0) return list.map((row, index) => (index === known ? message : row));
  const time = timeOf(message.createdAt);
  const place = list.findLastIndex((row) => timeOf(row.createdAt) <= time) + 1;
  return [...list.slice(0, place), message, ...list.slice(place)];
}

/** The server's form of a message that this device shows already stands alone, at its own time. */
export const confirmMessage = (list: List, clientMessageId: string, message: ChatMessage) =>
  upsertMessage(
    list.filter((row) => row.clientMessageId !== clientMessageId && row.id !== message.id),
    message,
  );

/**
 * The newest page in place of what was there. What the page cannot know yet stays:
 * messages that are not sent, and those that came while the page was on its way.
 */
export function mergeNewestPage(list: List, page: List): ChatMessage[] {
  const newest = Math.max(0, ...page.map(({ createdAt }) => timeOf(createdAt)));
  const isNews = (row: ChatMessage) => isUnsent(row) || timeOf(row.createdAt) > newest;
  const kept = list.filter((row) => isNews(row) && !page.some((message) => isSame(message, row)));
  return sortByTime([...page, ...kept]);
}

/** Both lists together. Where they hold the same message, the first has the newer form. */
export const mergeLists = (list: List, others: List): ChatMessage[] => {
  const ids = new Set(list.flatMap(({ id, clientMessageId }) => [id, clientMessageId]));
  return sortByTime([...others.filter((row) => !ids.has(row.id) && !ids.has(row.clientMessageId || row.id)), ...list]);
};
