import { useShallow } from 'zustand/react/shallow';

import { createPersonalStore } from '@/session/person';
import { keepState } from '@/session/unfinished';
import { newId } from '@/shared/basics/newId';

/** The texts for a ticket. A reply and a note are kept apart, so that no internal word reaches a customer. */
export type Draft = {
  mode: 'reply' | 'note';
  reply: string;
  note: string;
  /** Names what is written until nothing is: no customer gets a reply twice because its answer got lost. */
  wish?: string;
};

type DraftStore = {
  drafts: Record<string, Draft>;
  write: (ticketId: string, change: (draft: Draft) => Partial<Draft>) => void;
};

const EMPTY: Draft = { mode: 'reply', reply: '', note: '' };

const isWritten = ({ reply, note }: Draft) => (reply + note).trim() !== '';

/** What a person is writing on each ticket, where it waits for them while they look at others. */
export const useDraftStore = createPersonalStore<DraftStore>((set) => ({
  drafts: {},
  write: (ticketId, change) =>
    set(({ drafts }) => {
      const { [ticketId]: last = EMPTY, ...others } = drafts;
      const draft = { ...last, ...change(last) };
      const wish = isWritten(draft) ? (last.wish ?? newId()) : undefined;
      return { drafts: { ...others, [ticketId]: { ...draft, wish } } };
    }),
}));

export const dropDraft = (ticketId: string) => useDraftStore.getState().write(ticketId, () => EMPTY);

const written = ({ drafts }: Pick<DraftStore, 'drafts'>) =>
  Object.entries(drafts).filter(([, draft]) => isWritten(draft));

keepState('tickets', useDraftStore, (store) => ({ drafts: Object.fromEntries(written(store)) }));

export const useDraft = (ticketId: string) => useDraftStore((s) => s.drafts[ticketId]) ?? EMPTY;

/** The tickets with something written and not sent, the latest last. */
export const useDrafts = () => useDraftStore(useShallow((s) => written(s).map(([ticketId]) => ticketId)));
