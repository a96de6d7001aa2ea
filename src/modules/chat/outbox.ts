import AsyncStorage from '@react-native-async-storage/async-storage';
import { create } from 'zustand';

import type { ChatAttachment, ChatMessage } from '@/shared/chat';
import { latestOnly } from '@/ui/latestOnly';

/** What a reply quotes. */
export type ReplyPreview = Pick<ChatMessage, 'body' | 'senderId' | 'senderName'>;

type Wish = {
  kind: 'send' | 'edit';
  spaceId: string;
  clientMessageId?: string;
  messageId?: string;
  body?: string;
  replyToId?: string | null;
  replyPreview?: ReplyPreview;
  attachments?: ChatAttachment[];
};

/** Something that a person has written and the server has not confirmed. */
export type ChatOutboxOp = Wish & {
  id: string;
  /** How often it has failed. */
  attempts: number;
  /** When it is due. */
  nextAt: number;
  createdAt: number;
};

type ChatOutboxStore = {
  userId: string | null;
  ops: ChatOutboxOp[];
  /** Ends when the person's queue has been read. */
  setUser: (userId: string | null) => Promise<void>;
  enqueue: (wish: Wish & { id?: string }) => void;
  update: (id: string, changes: Partial<ChatOutboxOp>) => void;
  remove: (id: string) => void;
  /** The oldest of those that are due. */
  peekDue: () => ChatOutboxOp | null;
  persist: () => void;
};

const keyOf = (userId: string) => `qv:chat-outbox:${userId}`;

async function readOps(userId: string): Promise<ChatOutboxOp[]> {
  try {
    const ops = JSON.parse((await AsyncStorage.getItem(keyOf(userId))) ?? '');
    return Array.isArray(ops) ? ops : [];
  } catch {
    return [];
  }
}

/** The queue of one person, kept on the device until the server has everything. */
export const useChatOutboxStore = create<ChatOutboxStore>()((set, get) => {
  const change = (ops: ChatOutboxOp[]) => {
    set({ ops });
    get().persist();
  };
  const startBinding = latestOnly();
  const bind = async (userId: string | null) => {
    const isNewest = startBinding();
    set({ userId: null, ops: [] });
    if (!userId) return;
    const stored = await readOps(userId);
    if (!isNewest()) return;
    // Until here nothing was written, and what has been queued meanwhile follows what was there.
    const { ops } = get();
    set({ userId, ops: [...stored, ...ops] });
    if (ops.length > 0) get().persist();
  };
  let wanted: string | null = null;
  let bound = Promise.resolve();

  return {
    userId: null,
    ops: [],

    setUser: (userId) => {
      if (userId !== wanted) {
        wanted = userId;
        bound = bind(userId);
      }
      return bound;
    },

    enqueue: (wish) => {
      const now = Date.now();
      const id = `${now}_${Math.random().toString(36).slice(2, 9)}`;
      change([...get().ops, { id, ...wish, attempts: 0, nextAt: now, createdAt: now }]);
    },
    update: (id, changes) => change(get().ops.map((op) => (op.id === id ? { ...op, ...changes } : op))),
    remove: (id) => change(get().ops.filter((op) => op.id !== id)),

    peekDue: () => {
      const now = Date.now();
      const due = get().ops.filter(({ nextAt }) => nextAt <= now);
      return due.reduce<ChatOutboxOp | null>(
        (first, op) => (first && first.createdAt <= op.createdAt ? first : op),
        null,
      );
    },

    persist: () => {
      const { userId, ops } = get();
      if (userId) AsyncStorage.setItem(keyOf(userId), JSON.stringify(ops)).catch(() => {});
    },
  };
});
