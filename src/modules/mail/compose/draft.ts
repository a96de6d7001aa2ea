import { apiClient } from '@/api/client';
import { havingSeen, ofWish } from '@/api/goesOnFrom';
import { isUndecided, RequestFailure } from '@/api/http';
import { fingerprint } from '@/shared/basics/fingerprint';
import { newId } from '@/shared/basics/newId';
import type { MailItem } from '@/shared/mail';
import type { ComposeMail, SaveDraft } from '@/shared/requests';
import { createAutosave } from '@/ui/forms/autosave';

import { faultOf, type Letter, toDraft } from './letter';
import { asStored } from './stored';

const PAUSE = 1200;
export const SAVED = 'Draft saved to Drafts';

/** A draft without the recipients that the server has refused, or without any where it has not named them. */
function withoutRefused(draft: SaveDraft, { body }: RequestFailure): SaveDraft {
  const { issues = [] } = Object(body) as { issues?: { path: unknown[] }[] };
  const taken = (name: 'to' | 'cc' | 'bcc') =>
    draft[name]?.filter((_, at) => issues.length > 0 && !issues.some(({ path }) => path[0] === name && path[1] === at));
  return { ...draft, to: taken('to'), cc: taken('cc'), bcc: taken('bcc') };
}

/** Where a letter is kept, for whoever goes on with it. */
type Place = {
  letterId: string;
  id: string;
  isKept: boolean;
  /** When the draft was written that this device has opened or saved last. Another one may have gone on with it since. */
  sentAt: string;
  /** Fingerprints of what this device may have written since: the answers got lost. */
  unheard: string[];
};

const printOf = ({ to = [], cc = [], bcc = [], subject, body, attachmentIds }: SaveDraft) =>
  fingerprint({ people: [to, cc, bcc].map((list) => list.map(({ email }) => email)), subject, body, attachmentIds });

/** Keeps a letter in Drafts while it is being written. */
export function createDraft(letter: () => Letter, isBlank: () => boolean, tell: (note: string | null) => void) {
  // The id is made here, so that the first save is known, too, when its answer gets lost.
  const letterId = newId();
  let place: Place = { letterId, id: letterId, isKept: false, sentAt: '', unheard: [] };
  /** Whether the letter has been sent, or tried to. */
  let wasPosted = false;
  /** Changes the draft, unless another device has gone on with it. */
  const changeOwn = <Answer>(act: () => Promise<Answer>) =>
    act().catch(async (failure) => {
      if (!(failure instanceof RequestFailure && failure.status === 409)) throw failure;
      const newest = await apiClient.getMail(place.id);
      if (!place.unheard.includes(printOf(asStored(newest)))) throw failure;
      place.sentAt = newest.sentAt;
      return act();
    });
  const keepDraft = (draft: SaveDraft) => {
    place.unheard.push(printOf(draft));
    return changeOwn(() => {
      const { id, isKept, sentAt } = place;
      return apiClient.saveMailDraft(havingSeen({ sentAt }, { ...draft, draftId: id }), isKept ? id : undefined);
    });
  };
  const throwAway = async () => {
    await changeOwn(() => apiClient.moveMail(place.id, 'trash', { sentAt: place.sentAt }));
    await apiClient.purgeMail(place.id);
  };

  /** Takes the draft away once all of it was deleted, unless another device has done so or gone on with it. */
  const clear = async () => {
    if (!place.isKept) return;
    await throwAway().catch((failure) => {
      if (![404, 409].includes(Object(failure).status)) throw failure;
    });
    place = { ...place, id: newId(), isKept: false, sentAt: '', unheard: [] };
    tell(null);
  };

  const save = async () => {
    if (isBlank()) return clear();
    const draft = toDraft(letter());
    tell('Saving draft…');
    try {
      const saved = await keepDraft(draft).catch((failure) => {
        if (!(failure instanceof RequestFailure)) throw failure;
        // The server refuses an address that is still being typed. The words are saved without it.
        if (failure.status === 400) return keepDraft(withoutRefused(draft, failure));
        if (failure.status !== 404 && failure.status !== 409) throw failure;
        // The draft was thrown away or gone on with elsewhere, or never arrived. The words go into a new one. Where the
        // letter may have taken it along, that has the same id: sent from Drafts later, it is known as the same letter.
        const isPerhapsSent = wasPosted && place.isKept && failure.status === 404;
        place = { ...place, id: isPerhapsSent ? place.id : newId(), isKept: false, sentAt: '' };
        return keepDraft(draft);
      });
      place = { ...place, id: saved.id, isKept: true, sentAt: saved.sentAt, unheard: [] };
      const fault = faultOf(letter()); // A draft holds no longer subject than a letter can have.
      if (fault) throw new Error(fault);
      tell(SAVED);
    } catch (failure) {
      place.isKept ||= isUndecided(failure);
      tell(null);
      throw failure;
    }
  };
  const autosave = createAutosave(save, PAUSE);

  return {
    ...autosave,
    /** The place of a letter that its writer will go on with. A last save may still reach the server. */
    place: (): Place => ({ ...place, unheard: [...place.unheard, printOf(toDraft(letter()))] }),
    goOnAt: ({ unheard = [], ...last }: Omit<Place, 'unheard'> & Partial<Place>) => {
      place = { ...last, unheard: [...unheard] };
    },
    /**
     * Names the letter in the request that sends it: the server knows one that is sent again, whatever has become of its
     * draft, and takes that away if nobody has gone on with it elsewhere.
     */
    named: (letter: ComposeMail) => {
      wasPosted = true;
      const { letterId, sentAt } = place;
      return ofWish(letterId, havingSeen({ sentAt }, { ...letter, draftId: letterId }));
    },
    /** Gives up what was written since the draft was opened. */
    restore: async (before: SaveDraft) => {
      await autosave.stop();
      await (place.id === place.letterId ? keepDraft(before) : throwAway());
    },
    /**
     * Throws the draft away, together with what a running save will still write. A letter that was sent has taken it
     * along, as it was then.
     */
    discard: async (sent?: MailItem) => {
      await autosave.stop();
      const { letterId, id, isKept, sentAt, unheard } = place;
      const hasGone = sent && id === letterId && unheard.length === 0 && sentAt <= sent.sentAt;
      if (!isKept || hasGone) return;
      await throwAway();
    },
  };
}
