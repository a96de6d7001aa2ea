import { createPersonalStore } from '@/session/person';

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

export const useDraft = (ticketId: string) => useDraftStore((s) => s.drafts[ticketId]) ?? EMPTY;

export const useHasDrafts = () =>
  useDraftStore((s) => Object.values(s.drafts).some(({ reply, note }) => (reply + note).trim() !== ''));
