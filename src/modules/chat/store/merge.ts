import { type ChatMessage, messagePreview } from '@/shared/chat';

import { timeOf } from '../format';
import type { ChatOutboxOp } from './outboxStorage';

type List = readonly ChatMessage[];

/** Whether the server has not confirmed a message, and so given it no id. */
export const isUnsent = ({ id }: Pick<ChatMessage, 'id'>) => id.startsWith('temp_');

/** The clientMessageId of an unsent message. */
export const nameOfUnsent = (id: string) => id.replace('temp_', '');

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

/** How a message looks once it has been deleted. */
export const tombstone = (message: ChatMessage): ChatMessage => ({
  ...message,
  body: '',
  attachments: [],
  pinned: false,
  deletedAt: new Date().toISOString(),
});

/** What the list of chats says of a space with this last message. */
export const lastIn = (message?: ChatMessage) => ({
  lastMessageAt: message?.createdAt ?? null,
  lastMessagePreview: message ? messagePreview(message) : null,
});

/** Marks what became of a message that this device sends. */
export const withStatus =
  (clientMessageId: string, _status: ChatMessage['_status'], _refusal?: string) =>
  (row: ChatMessage): ChatMessage =>
    row.clientMessageId === clientMessageId ? { ...row, _status, _refusal } : row;

export const sortByTime = (list: List) => [...list].sort((a, b) => timeOf(a.createdAt) - timeOf(b.createdAt));

/**
 * The key of a message, the same before and after the server gives it an id. Others see that name too, so it counts
 * only together with its sender: nobody can put a message in place of somebody else's.
 */
export const keyOf = ({ id, senderId, clientMessageId }: ChatMessage) =>
  clientMessageId ? `${senderId} ${clientMessageId}` : id;

const isSame = (one: ChatMessage) => (other: ChatMessage) => other.id === one.id || keyOf(other) === keyOf(one);

/** Whether a message stands further up than the loaded ones. Its own page will bring it, with all that lies between. */
export const isFurtherUp = (list: List, { createdAt }: ChatMessage) =>
  timeOf(createdAt) < timeOf(list.find((row) => !isUnsent(row))?.createdAt);

/** Puts a message in place of its earlier form, or where its time belongs. */
export function upsertMessage(list: List, message: ChatMessage): ChatMessage[] {
  const known = list.findIndex(isSame(message));
  if (known >= 0) return list.map((row, index) => (index === known ? message : row));
  const time = timeOf(message.createdAt);
  const place = list.findLastIndex((row) => timeOf(row.createdAt) <= time) + 1;
  return [...list.slice(0, place), message, ...list.slice(place)];
}

/** The pins after a change of one message. A new pin comes first. */
export function updatePins(pins: ChatMessage[], message: ChatMessage): ChatMessage[] {
  const isIt = ({ id }: ChatMessage) => id === message.id;
  if (!message.pinned) return pins.filter((pin) => !isIt(pin));
  return pins.some(isIt) ? pins.map((pin) => (isIt(pin) ? message : pin)) : [message, ...pins];
}

/** Puts the server's form of a message in place of the one that this device shows already, at its own time. */
export const confirmMessage = (list: List, message: ChatMessage) => {
  const isEarlier = isSame(message);
  return upsertMessage(
    list.filter((row) => !isEarlier(row)),
    message,
  );
};

/** Lays over a page what has become of its messages since it was asked for, such as a reaction or a deletion. */
export const withNews = (page: List, now: List, asked: List) =>
  page.map((message) => now.find((row) => row.id === message.id && !asked.includes(row)) ?? message);

/**
 * Replaces what was there by the newest page. Messages stay that the page cannot know yet: unsent ones, and those that
 * came while it was on its way.
 */
export function mergeNewestPage(list: List, page: List): ChatMessage[] {
  const newest = Math.max(0, ...page.map(({ createdAt }) => timeOf(createdAt)));
  const isNews = (row: ChatMessage) => isUnsent(row) || timeOf(row.createdAt) > newest;
  return mergeLists(page, list.filter(isNews));
}

/** Merges two lists. Where they hold the same message, the first has the newer form. */
export function mergeLists(list: List, others: List): ChatMessage[] {
  const known = new Set(list.flatMap((message) => [message.id, keyOf(message)]));
  return sortByTime([...others.filter((row) => !known.has(row.id) && !known.has(keyOf(row))), ...list]);
}
