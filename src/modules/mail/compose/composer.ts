import { createStore } from 'zustand';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { sayAloud } from '@/platform/aloud/sayAloud';
import type { UploadFile } from '@/platform/files/pickFiles';
import { changeIn } from '@/shared/basics/lists';
import type { MailItem } from '@/shared/mail';
import { alert } from '@/ui/dialogs/dialogs';

import { useMailStore } from '../mail.store';
import type { MailComposeParams } from '../routes';
import { appendPlainSignature, htmlToPlainSignature, withLogo } from '../signature';
import { attachFiles } from './attachFiles';
import { createDraft, SAVED } from './draft';
import { type ComposeAttachment, isAsOpened, type Letter, newLetter, toComposeInput } from './letter';
import { asStored, readDraft } from './stored';

type Compose = Letter & {
  /** Whether the signature, or that there is none, is known, or could not be asked for. */
  signature?: 'known' | 'failed';
  /** Whether the person begins at the top: the signature stands in a text that nobody has touched yet. */
  startsAtTop: boolean;
  draftNote: string | null;
  /** Whether the person has written something that Drafts does not hold yet. */
  isUnsaved: boolean;
  sending: boolean;
};

export type Unfinished = {
  letter: Omit<Compose, 'quotedHtml'>;
  draft: ReturnType<ReturnType<typeof createDraft>['place']>;
};

/** How long sending waits for the draft to be saved. */
const LONGEST_WAIT = 15_000;

const waitsInOutbox = ({ deliveryError = '' }: MailItem) => `${deliveryError} The message waits in the Outbox.`.trim();

/** Writes one message, from opening the screen to sending it or throwing it away. */
export function createComposer(params: MailComposeParams) {
  const opened = newLetter(params);
  const store = createStore<Compose>(() => ({
    ...opened,
    startsAtTop: false,
    draftNote: null,
    isUnsaved: false,
    sending: false,
  }));
  const { getState: get, setState: set } = store;
  const { draft: stored } = params;
  /** Whether the letter holds nothing to keep. One that was opened from Drafts stays there, also without a word. */
  const isBlank = (letter: Letter = get()) => !stored && isAsOpened(letter, opened);
  const tell = (draftNote: string | null) =>
    set({ draftNote, isUnsaved: isWritten && !isBlank() && draftNote !== SAVED });
  const draft = createDraft(get, isBlank, tell);
  if (stored) draft.goOnAt({ letterId: stored.id, id: stored.id, isKept: true, sentAt: stored.sentAt });
  const uploads: Promise<void>[] = [];
  let isTouched = false;
  let isWritten = false;
  let isDone = false;

  const change = (changes: Partial<Compose>) => {
    set((letter) => ({ ...changes, isUnsaved: isWritten && !isBlank({ ...letter, ...changes }) }));
    if (!get().sending && !isDone && isWritten) draft.mark();
  };
  const attachments = {
    add: (file: ComposeAttachment) => change({ attachments: [...get().attachments, file] }),
    change: (id: string, changes: Partial<ComposeAttachment>) =>
      change({ attachments: changeIn(get().attachments, id, changes) }),
  };

  const sign = async () => {
    const { html: saved = '', enabled = false, logoUrl } = await apiClient.getMailSignature();
    const html = withLogo(saved, logoUrl);
    if (get().signature === 'known' && html === get().signatureHtml) return;
    const signatureOn = enabled && html.trim() !== '';
    const isUnsigned = stored && !readDraft(stored.body).isSigned; // The writer has taken the signature out.
    const text = appendPlainSignature(get().text, htmlToPlainSignature(html), signatureOn && !isUnsigned);
    const startsAtTop = signatureOn && !isTouched && !isWritten && !stored;
    change({ signature: 'known', signatureHtml: html, signatureOn, text, startsAtTop });
  };

  const refreshList = () => useMailStore.getState().load({ silent: true });
  const finish = (close: () => void, sent?: MailItem) => {
    isDone = true;
    close();
    draft.discard(sent).then(refreshList, refreshList);
  };
  /** Leaves without a trace, for whoever cancels: a draft from before stays as it was opened. */
  const giveUp = (close: () => void) => {
    if (!stored) return finish(close);
    isDone = true;
    close();
    (isWritten ? draft.restore(asStored(stored)) : draft.stop()).then(refreshList, refreshList);
  };

  return {
    store,

    /** The unsent letter, when its screen goes because the session or the app ends. */
    unfinished: () => {
      if (!isWritten || isDone || isBlank()) return null;
      const { quotedHtml, ...letter } = get(); // The screen brings the quoted message along again.
      return { letter, draft: draft.place() };
    },
    goOnWith: ({ letter, draft: place }: Unfinished) => {
      isWritten = true;
      draft.goOnAt(place);
      const attachments = letter.attachments.map((file) =>
        file.uploading ? { ...file, uploading: false, error: 'Upload failed' } : file,
      );
      // A letter that was saved whole may have been sent from elsewhere since: only who writes on keeps it once more.
      const goOn = letter.isUnsaved ? change : set;
      goOn({ ...letter, attachments, sending: false, draftNote: null, startsAtTop: false });
    },

    /** Notes that the person is writing. From now on nothing takes the focus from them. */
    touch: () => {
      isTouched = true;
      set({ startsAtTop: false });
    },
    /** Opens the row for copies. Nothing is written by that yet. */
    openRow: (row: 'ccOpen' | 'bccOpen') => change({ [row]: true }),
    type: (changes: Partial<Letter>) => {
      isWritten = true;
      change({ ...changes, startsAtTop: false });
    },

    /** Loads the signature, until there is one: the person may have gone to write it. */
    loadSignature: async () => {
      if (!get().signatureHtml) await sign().catch(() => set({ signature: 'failed' }));
    },

    attach: async (files: UploadFile[]) => {
      isWritten ||= files.length > 0;
      const uploading = attachFiles(files, attachments);
      uploads.push(uploading);
      await uploading;
    },
    detach: (id: string) => change({ attachments: get().attachments.filter((file) => file.id !== id) }),

    /** Brings all that is written and attached to Drafts, or fails. */
    save: async () => {
      await Promise.all(uploads);
      await draft.flush();
    },

    send: async (close: () => void) => {
      const { attachments, sending } = get();
      if (sending) return;
      if (attachments.some(({ uploading }) => uploading)) {
        return alert('Please wait', 'Attachments are still uploading.');
      }
      if (attachments.some(({ error }) => error)) return alert('Remove failed attachments before sending.');
      set({ sending: true });
      try {
        const rests = draft.stop().then(() => true);
        const isResting = await Promise.race([
          rests,
          new Promise<false>((goOn) => setTimeout(goOn, LONGEST_WAIT, false)),
        ]);
        if (get().signature !== 'known') await sign(); // No letter goes out unsigned by accident.
        const sent = await apiClient.sendMail(draft.named(toComposeInput(get())));
        useMailStore.getState().upsertLocal(sent);
        finish(close, isResting ? sent : undefined);
        if (sent.deliveryStatus === 'failed') alert('Delivery failed', waitsInOutbox(sent));
        else sayAloud('Sent');
      } catch (failure) {
        change({ sending: false });
        alert('Send failed', getApiErrorMessage(failure, 'Could not send message.'));
      }
    },
    cancel: (close: () => void) => void (get().sending || giveUp(close)),

    /**
     * Ends the writing of somebody who neither sends nor cancels. A saved draft stays, unless all of it was deleted again;
     * what could not be saved goes.
     */
    leave: () => {
      if (isDone) return;
      isDone = true;
      (isBlank() ? draft.discard() : draft.stop()).then(refreshList, refreshList);
    },
  };
}
