import { create } from 'zustand';

import { changeIn } from '@/shared/lists';
import { latestOnly } from '@/ui/latestOnly';

import { genClientMessageId } from '../format';
import { adding, type Change, type ChatOutboxOp, changeStored, readStored, store } from './outboxStorage';

type Written = Omit<ChatOutboxOp, 'id' | 'attempts' | 'nextAt' | 'createdAt'> & { id?: string; createdAt?: number };

type ChatOutboxStore = {
  userId: string | null;
  ops: ChatOutboxOp[];
  /** Ends when the person's queue has been read. */
  setUser: (userId: string | null) => Promise<void>;
  enqueue: (written: Written) => void;
  update: (id: string, changes: Partial<ChatOutboxOp>) => void;
  /** Everything that waits to go into a space is due at the same time. */
  postpone: (spaceId: string, nextAt: number) => void;
  /** Everything is due, as if it had never failed: the network may be back. */
  beginAnew: () => void;
  remove: (id: string) => void;
  /** The oldest of those that are due. */
  peekDue: () => ChatOutboxOp | null;
  /** Does to the queue on the device what was done to this one. */
  persist: (change: Change) => void;
};

const dueAt =
  (spaceId: string, nextAt: number): Change =>
  (ops) =>
    ops.map((op) => (op.spaceId === spaceId ? { ...op, nextAt } : op));

/** What has failed before says nothing about the network of now, so its long pauses end. */
const anew =
  (now: number, spaceId?: string): Change =>
  (ops) =>
    ops.map((op) => (spaceId && op.spaceId !== spaceId ? op : { ...op, attempts: 0, nextAt: now }));

/** The queue of one person, kept on the device until the server has everything. */
export const useChatOutboxStore = create<ChatOutboxStore>()((set, get) => {
  /** Whose queue it is, also while it is being read. */
  let owner: string | null = null;
  let reading = Promise.resolve();
  const startReading = latestOnly();

  const read = async (userId: string | null) => {
    const isNewest = startReading();
    set({ userId: null, ops: [] });
    if (!userId) return;
    const stored = await readStored(userId);
    if (!isNewest()) return;
    const nextAt = Date.now();
    // What was written meanwhile stands in this queue already, and comes last.
    set(({ ops }) => ({ userId, ops: adding(ops)(stored.map((op) => ({ ...op, nextAt }))) }));
  };
  const change = (alter: Change) => {
    set(({ ops }) => ({ ops: alter(ops) }));
    get().persist(alter);
  };

  return {
    userId: null,
    ops: [],

    setUser: (userId) => {
      if (userId !== owner) {
        owner = userId;
        reading = read(userId);
      }
      return reading;
    },

    enqueue: (written) => {
      const now = Date.now();
      const op = { createdAt: now, id: genClientMessageId(), ...written, attempts: 0, nextAt: now };
      // What was written before it in the same space goes first.
      const add: Change = (ops) => adding([op])(anew(now, op.spaceId)(ops));
      set(({ ops }) => ({ ops: add(ops) }));
      if (owner) store(owner, op, add);
    },
    update: (id, changes) => change((ops) => changeIn(ops, id, changes)),
    postpone: (spaceId, nextAt) => change(dueAt(spaceId, nextAt)),
    beginAnew: () => change(anew(Date.now())),
    remove: (id) => change((ops) => ops.filter((op) => op.id !== id)),

    peekDue: () => {
      const now = Date.now();
      const due = get().ops.filter(({ nextAt }) => nextAt <= now);
      return due.reduce<ChatOutboxOp | null>(
        (first, op) => (first && first.createdAt <= op.createdAt ? first : op),
        null,
      );
    },

    persist: (alter) => {
      if (owner) changeStored(owner, alter);
    },
  };
});
