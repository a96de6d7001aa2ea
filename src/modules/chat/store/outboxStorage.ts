import AsyncStorage from '@react-native-async-storage/async-storage';

import { inOneWindow } from '@/platform/inOneWindow';
import { keepTyped } from '@/session/keepTyped';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';

/** What a reply quotes. */
export type ReplyPreview = Pick<ChatMessage, 'body' | 'senderId' | 'senderName'>;

/** Something that a person has written and the server has not confirmed. */
export type ChatOutboxOp = {
  id: string;
  /** To delete is to take back a message that may have arrived. */
  kind: 'send' | 'edit' | 'delete';
  spaceId: string;
  clientMessageId?: string;
  messageId?: string;
  body?: string;
  replyToId?: string | null;
  replyPreview?: ReplyPreview;
  attachments?: ChatAttachment[];
  /** It was on its way, and may have arrived. */
  tried?: boolean;
  /** How often it has failed. */
  attempts: number;
  /** When it is due. */
  nextAt: number;
  createdAt: number;
};

/** What is done to a queue: to the one that the app works with, and in the same way to the one on the device. */
export type Change = (queue: readonly ChatOutboxOp[]) => ChatOutboxOp[];

/** Adds what the queue does not hold yet. */
export const adding =
  (ops: readonly ChatOutboxOp[]): Change =>
  (queue) => [...queue, ...ops.filter(({ id }) => !queue.some((op) => op.id === id))];

const keyOf = (userId: string) => `qv:chat-outbox:${userId}`;

/** Ends when the device holds all that was asked for so far. */
let written = Promise.resolve();
function write(act: () => Promise<void>) {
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

/** Changes the queue that lies there, in place of writing all anew: other windows keep their messages in it, too. */
export function changeStored(userId: string, change: Change) {
  const key = keyOf(userId);
  write(() =>
    inOneWindow(key, async () => {
      const queue = JSON.stringify(change(await readQueue(key)));
      await keepTyped(() => AsyncStorage.setItem(key, queue));
    }),
  );
}

/** Brings into the queue what has a note beside it, and throws the notes away. */
function takeIn(userId: string, change: Change, notes: string[]) {
  changeStored(userId, change);
  write(() => AsyncStorage.multiRemove(notes));
}

/**
 * Stores something that was written just now. The queue is read before it is changed, and a reload meanwhile would lose
 * the message; so it is noted beside the queue first, which a browser does at once.
 */
export function store(userId: string, op: ChatOutboxOp, change: Change) {
  const note = `${keyOf(userId)}:${op.id}`;
  void keepTyped(() => AsyncStorage.setItem(note, JSON.stringify(op))).catch(() => {});
  takeIn(userId, change, [note]);
}

/** The queue of a person as it was left, with what was only noted when the app ended. */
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
