import { createPersonalStore } from '@/session/person';
import { keepState } from '@/session/unfinished';

/** A reply and a note are never the same text, so that no internal word reaches a customer. */
export type Draft = { mode: 'reply' | 'note'; reply: string; note: string };

type DraftStore = {
  drafts: Record<string, Draft>;
  write: (ticketId: string, change: (draft: Draft) => Partial<Draft>) => void;
};

const EMPTY: Draft = { mode: 'reply', reply: '', note: '' };

/** What a person is writing on each ticket, where it waits for them while they look at others. */
export const useDraftStore = createPersonalStore<DraftStore>((set) => ({
  drafts: {},
  write: (ticketId, change) =>
    set(({ drafts }) => {
      const draft = drafts[ticketId] ?? EMPTY;
      return { drafts: { ...drafts, [ticketId]: { ...draft, ...change(draft) } } };
    }),
}));

const isWritten = ({ reply, note }: Draft) => (reply + note).trim() !== '';

keepState('tickets', useDraftStore, ({ drafts }) => ({
  drafts: Object.fromEntries(Object.entries(drafts).filter(([, draft]) => isWritten(draft))),
}));

export const useDraft = (ticketId: string) => useDraftStore((s) => s.drafts[ticketId]) ?? EMPTY;

export const useHasDrafts = () => useDraftStore((s) => Object.values(s.drafts).some(isWritten));
