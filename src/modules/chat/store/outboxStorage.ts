import AsyncStorage from '@react-native-async-storage/async-storage';

import { inOneWindow } from '@/platform/inOneWindow';
import { keepTyped } from '@/session/keepTyped';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';

/** What a reply quotes. */
export type ReplyPreview = Pick<ChatMessage, 'body' | 'senderId' | 'senderName'>;

/** Something that a person has written and the server has not confirmed. */
export type ChatOutboxOp = {
  id: string;
  /** What to do with the message. To delete is to take back one that may have arrived. */
  kind: 'send' | 'edit' | 'delete';
  spaceId: string;
  clientMessageId?: string;
  messageId?: string;
  body?: string;
  replyToId?: string | null;
  replyPreview?: ReplyPreview;
  attachments?: ChatAttachment[];
  /** Whether a request was on its way, and may have arrived. */
  tried?: boolean;
  /** How often the entry has failed. */
  attempts: number;
  /** When the entry is due. */
  nextAt: number;
  createdAt: number;
};

/** A change of the outbox, made to the one in memory and in the same way to the one on the device. */
export type Change = (queue: readonly ChatOutboxOp[]) => ChatOutboxOp[];

/** Adds entries that the outbox does not hold yet. */
export const adding =
  (ops: readonly ChatOutboxOp[]): Change =>
  (queue) => [...queue, ...ops.filter(({ id }) => !queue.some((op) => op.id === id))];

const keyOf = (userId: string) => `qv:chat-outbox:${userId}`;

/** Ends when the device holds everything that was written so far. */
let written = Promise.resolve();
function inWriteTurn(act: () => Promise<void>) {
  written = written.then(act).catch(() => {});
}

async function read(key: string): Promise<unknown> {
  try {
    return JSON.parse((await AsyncStorage.getItem(key)) ?? 'null');
  } catch {
    return null;
  }
}

async function readQueue(key: string): Promise<ChatOutboxOp[]> {
  const queue = await read(key);
  return Array.isArray(queue) ? queue : [];
}

/** Changes the outbox on the device, in place of writing it anew: other windows keep their messages in it, too. */
export function changeStored(userId: string, change: Change) {
  const key = keyOf(userId);
  inWriteTurn(() =>
    inOneWindow(key, async () => {
      const queue = JSON.stringify(change(await readQueue(key)));
      await keepTyped(() => AsyncStorage.setItem(key, queue));
    }),
  );
}

/** Brings entries into the outbox that were noted beside it, and throws the notes away. */
function takeIn(userId: string, change: Change, notes: string[]) {
  changeStored(userId, change);
  inWriteTurn(() => AsyncStorage.multiRemove(notes));
}

/**
 * Stores a new entry. The outbox is read before it is changed, and a reload meanwhile would lose the message; so it is
 * noted beside it first, which a browser does at once.
 */
export function store(userId: string, op: ChatOutboxOp, change: Change) {
  const note = `${keyOf(userId)}:${op.id}`;
  void keepTyped(() => AsyncStorage.setItem(note, JSON.stringify(op))).catch(() => {});
  takeIn(userId, change, [note]);
}

/** The outbox of a person as it was left, with entries that were only noted when the app ended. */
export async function readStored(userId: string) {
  await written;
  const key = keyOf(userId);
  const queue = await readQueue(key);
  const notes = (await AsyncStorage.getAllKeys().catch(() => [])).filter((name) => name.startsWith(`${key}:`));
  if (notes.length === 0) return queue;
  const noted = (await Promise.all(notes.map(read))) as (ChatOutboxOp | null)[];
  const change = adding(noted.filter((op) => op !== null));
  takeIn(userId, change, notes);
  return change(queue);
}
