import { create } from 'zustand';

import { changeIn } from '@/shared/basics/lists';
import { latestOnly } from '@/ui/loading/latestOnly';

import { genClientMessageId } from '../format';
import { adding, type Change, type ChatOutboxOp, changeStored, readStored, store } from './outboxStorage';

type Written = Omit<ChatOutboxOp, 'id' | 'attempts' | 'nextAt' | 'createdAt'> & { id?: string; createdAt?: number };

type ChatOutboxStore = {
  userId: string | null;
  ops: ChatOutboxOp[];
  /** Sets whose outbox this is. It ends when that has been read. */
  setUser: (userId: string | null) => Promise<void>;
  enqueue: (written: Written) => void;
  update: (id: string, changes: Partial<ChatOutboxOp>) => void;
  /** Puts off everything that waits to go into a space, to the same time. */
  postpone: (spaceId: string, nextAt: number) => void;
  /** Makes everything due, as if it had never failed: the network may be back. */
  beginAnew: () => void;
  remove: (id: string) => void;
  /** The oldest entry that is due. */
  peekDue: () => ChatOutboxOp | null;
  /** Makes a change of this outbox on the device, too. */
  persist: (change: Change) => void;
};

const dueAt =
  (spaceId: string, nextAt: number): Change =>
  (ops) =>
    ops.map((op) => (op.spaceId === spaceId ? { ...op, nextAt } : op));

/** Ends the long pauses after failures, which say nothing about the network of now. */
const anew =
  (now: number, spaceId?: string): Change =>
  (ops) =>
    ops.map((op) => (spaceId && op.spaceId !== spaceId ? op : { ...op, attempts: 0, nextAt: now }));

/** The outbox of one person, kept on the device until the server has everything. */
export const useChatOutboxStore = create<ChatOutboxStore>()((set, get) => {
  /** Whose outbox it is, also while it is being read. */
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
    // Entries that were written meanwhile stand in the outbox already, and come last.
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
      // Earlier entries for the same space go first, so their pauses end, too.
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
