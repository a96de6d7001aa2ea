import AsyncStorage from '@react-native-async-storage/async-storage';
import { create } from 'zustand';

import { inOneWindow } from '@/platform/inOneWindow';
import type { ChatAttachment, ChatMessage } from '@/shared/chat';
import { latestOnly } from '@/ui/latestOnly';

import { keepText } from './keepText';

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
  createdAt?: number;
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

type Ops = readonly ChatOutboxOp[];
type Change = (ops: Ops) => ChatOutboxOp[];

type ChatOutboxStore = {
  userId: string | null;
  ops: ChatOutboxOp[];
  /** Ends when the person's queue has been read. */
  setUser: (userId: string | null) => Promise<void>;
  enqueue: (wish: Wish & { id?: string }) => void;
  update: (id: string, changes: Partial<ChatOutboxOp>) => void;
  /** Everything that waits to go into a space is due at the same time. */
  postpone: (spaceId: string, nextAt: number) => void;
  remove: (id: string) => void;
  /** The oldest of those that are due. */
  peekDue: () => ChatOutboxOp | null;
  persist: (change: Change) => void;
};

const keyOf = (userId: string) => `qv:chat-outbox:${userId}`;

async function readOps(key: string): Promise<ChatOutboxOp[]> {
  try {
    const ops = JSON.parse((await AsyncStorage.getItem(key)) ?? '');
    return Array.isArray(ops) ? ops : [];
  } catch {
    return [];
  }
}

/** What was written down at the tap, when its place in the queue was still to come. */
async function readStrays(key: string): Promise<[name: string, op: ChatOutboxOp][]> {
  const names = (await AsyncStorage.getAllKeys().catch(() => [])).filter((name) => name.startsWith(`${key}:`));
  const strays = names.map(async (name) => [name, JSON.parse((await AsyncStorage.getItem(name)) ?? 'null')] as const);
  return (await Promise.all(strays)).filter(([, op]) => op !== null).map(([name, op]) => [name, op]);
}

/** Adds what the queue does not hold yet. */
const together =
  (added: Ops): Change =>
  (ops) => [...ops, ...added.filter(({ id }) => !ops.some((op) => op.id === id))];

const dueAt =
  (spaceId: string, nextAt: number): Change =>
  (ops) =>
    ops.map((op) => (op.spaceId === spaceId ? { ...op, nextAt } : op));

/** The queue of one person, kept on the device until the server has everything. */
export const useChatOutboxStore = create<ChatOutboxStore>()((set, get) => {
  /** Whose queue it is, also while it is being read. */
  let owner: string | null = null;
  let bound = Promise.resolve();
  /** What is stored is read and changed in the order in which that was asked for. */
  let stored = Promise.resolve();

  const change = (alter: Change) => {
    set(({ ops }) => ({ ops: alter(ops) }));
    get().persist(alter);
  };
  /** Puts into the queue what was written down at the tap. */
  const settle = (alter: Change, names: string[]) => {
    get().persist(alter);
    stored = stored.then(() => AsyncStorage.multiRemove(names)).catch(() => {});
  };
  const startBinding = latestOnly();
  const bind = async (userId: string | null) => {
    const isNewest = startBinding();
    set({ userId: null, ops: [] });
    if (!userId) return;
    await stored;
    const key = keyOf(userId);
    const [queue, strays] = [await readOps(key), await readStrays(key)];
    if (!isNewest()) return;
    const addStrays = together(strays.map(([, op]) => op));
    const before = addStrays(queue);
    const names = strays.map(([name]) => name);
    if (names.length > 0) settle(addStrays, names);
    const isNew = ({ id }: ChatOutboxOp) => !before.some((op) => op.id === id);
    const nextAt = Date.now();
    set({ userId, ops: [...before.map((op) => ({ ...op, nextAt })), ...get().ops.filter(isNew)] });
  };

  return {
    userId: null,
    ops: [],

    setUser: (userId) => {
      if (userId !== owner) {
        owner = userId;
        bound = bind(userId);
      }
      return bound;
    },

    enqueue: (wish) => {
      const now = Date.now();
      const id = `${now}_${Math.random().toString(36).slice(2, 9)}`;
      const op = { createdAt: now, id, ...wish, attempts: 0, nextAt: now };
      // What was written before it in the same space goes first.
      const alter: Change = (ops) => together([op])(dueAt(wish.spaceId, now)(ops));
      set(({ ops }) => ({ ops: alter(ops) }));
      if (!owner) return;
      // A browser writes this at once: from the tap on, no reload loses the message.
      const name = `${keyOf(owner)}:${id}`;
      void keepText(name, JSON.stringify(op)).catch(() => {});
      settle(alter, [name]);
    },
    update: (id, changes) => change((ops) => ops.map((op) => (op.id === id ? { ...op, ...changes } : op))),
    postpone: (spaceId, nextAt) => change(dueAt(spaceId, nextAt)),
    remove: (id) => change((ops) => ops.filter((op) => op.id !== id)),

    peekDue: () => {
      const now = Date.now();
      const due = get().ops.filter(({ nextAt }) => nextAt <= now);
      return due.reduce<ChatOutboxOp | null>(
        (first, op) => (first && first.createdAt <= op.createdAt ? first : op),
        null,
      );
    },

    /** Changes what is stored, in place of writing all anew: other windows keep their messages there, too. */
    persist: (alter) => {
      if (!owner) return;
      const key = keyOf(owner);
      const write = async () => keepText(key, JSON.stringify(alter(await readOps(key))));
      stored = stored.then(() => inOneWindow(key, write)).catch(() => {});
    },
  };
});
