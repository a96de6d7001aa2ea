import { apiClient } from '@/api/client';
import { isUndecided, RequestFailure } from '@/api/http';
import { newId } from '@/shared/basics/newId';
import type { SaveDraft } from '@/shared/requests';
import { createAutosave } from '@/ui/forms/autosave';

import { faultOf, isBlank, type Letter, toDraft } from './letter';

const PAUSE = 1200;
export const SAVED = 'Draft saved to Drafts';

/** A draft without the recipients that the server has refused, or without any where it has not named them. */
function withoutRefused(draft: SaveDraft, { body }: RequestFailure): SaveDraft {
  const { issues = [] } = Object(body) as { issues?: { path: unknown[] }[] };
  const taken = (name: 'to' | 'cc' | 'bcc') =>
    draft[name]?.filter((_, at) => issues.length > 0 && !issues.some(({ path }) => path[0] === name && path[1] === at));
  return { ...draft, to: taken('to'), cc: taken('cc'), bcc: taken('bcc') };
}

/** Keeps a letter in Drafts while it is being written. */
export function createDraft(letter: () => Letter, tell: (note: string | null) => void) {
  /** The letter's id. It is made here, so that the first save is known, too, when its answer gets lost. */
  let letterId = newId();
  let id = letterId;
  let isKept = false;
  const keep = (draft: SaveDraft) => apiClient.saveMailDraft({ ...draft, draftId: id }, isKept ? id : undefined);

  const save = async () => {
    if (isBlank(letter())) return;
    const draft = toDraft(letter());
    tell('Saving draft…');
    try {
      const saved = await keep(draft).catch((failure) => {
        if (!(failure instanceof RequestFailure)) throw failure;
        // The server refuses an address that is still being typed. The words are saved without it.
        if (failure.status === 400) return keep(withoutRefused(draft, failure));
        if (failure.status !== 404) throw failure;
        // The draft was thrown away elsewhere, or never arrived. The words go into a new one.
        [id, isKept] = [newId(), false];
        return keep(draft);
      });
      [id, isKept] = [saved.id, true];
      const fault = faultOf(letter()); // A draft holds no longer subject than a letter can have.
      if (fault) throw new Error(fault);
      tell(SAVED);
    } catch (failure) {
      isKept ||= isUndecided(failure);
      tell(null);
      throw failure;
    }
  };
  const autosave = createAutosave(save, PAUSE);

  return {
    ...autosave,
    /** The ids of the draft, for a letter that somebody goes on with elsewhere. */
    place: () => ({ letterId, id, isKept }),
    goOnAt: (place: { letterId: string; id: string; isKept: boolean }) => {
      ({ letterId, id, isKept } = place);
    },
    /**
     * The idempotency key of the letter, by which the server knows one that is sent again, whatever has become of its
     * draft.
     */
    letterId: () => letterId,
    /** Gives up what was written since the draft was opened. */
    restore: async (before: SaveDraft) => {
      await autosave.stop();
      if (id === letterId) await keep(before);
    },
    /**
     * Throws the draft away, together with what a running save will still write. A letter that was sent has taken its
     * resting draft along.
     */
    discard: async (wasSent = false) => {
      await autosave.stop();
      if (!isKept || (wasSent && id === letterId)) return;
      await apiClient.moveMail(id, 'trash');
      await apiClient.purgeMail(id);
    },
  };
}
