import { createStore } from 'zustand';

import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import type { UploadFile } from '@/platform/pickFiles';
import { alert } from '@/ui/dialogs';
import { useMailStore } from '../mail.store';
import type { MailComposeParams } from '../routes';
import { appendPlainSignature, htmlToPlainSignature } from '../signature';
import { createDraft } from './draft';
import { type ComposeAttachment, type Letter, newLetter, toComposeInput } from './letter';

type Compose = Letter & {
  /** Whether there is a signature has been asked, whatever came of it. */
  signatureLoaded: boolean;
  /** The signature stands in a text that nobody has touched yet: the person writes above it. */
  startsAtTop: boolean;
  draftNote: string | null;
  sending: boolean;
};

/** How long sending waits for the draft to be saved. */
const LONGEST_WAIT = 15_000;
const UNKNOWN_TYPE = 'application/octet-stream';

/** Writes one message, from opening the screen to sending it or throwing it away. */
export function createComposer(params: MailComposeParams, close: () => void) {
  const store = createStore<Compose>(() => ({
    ...newLetter(params),
    signatureLoaded: false,
    startsAtTop: false,
    draftNote: null,
    sending: false,
  }));
  const { getState: get, setState: set } = store;
  const draft = createDraft(get, (draftNote) => set({ draftNote }));
  let isTouched = false;
  let isWritten = false;
  let isDone = false;

  const change = (changes: Partial<Compose>) => {
    set(changes);
    if (!get().sending && !isDone) draft.mark();
  };
  const changeAttachment = (id: string, changes: Partial<ComposeAttachment>) =>
    change({ attachments: get().attachments.map((file) => (file.id === id ? { ...file, ...changes } : file)) });

  const refreshList = () => useMailStore.getState().load({ silent: true });
  const finish = () => {
    isDone = true;
    close();
    draft.discard().then(refreshList, refreshList);
  };

  return {
    store,

    /** From now on nothing takes the focus from the person. */
    touch: () => {
      isTouched = true;
    },
    type: (changes: Partial<Letter>) => {
      isWritten = true;
      change({ ...changes, startsAtTop: false });
    },

    /** Asks for the signature until there is one: the person may have gone to write it. */
    loadSignature: async () => {
      if (get().signatureHtml) return;
      try {
        const { html = '', enabled = false } = await apiClient.getMailSignature();
        const signatureOn = enabled && html.trim() !== '';
        const text = appendPlainSignature(get().text, htmlToPlainSignature(html), signatureOn);
        change({ signatureHtml: html, signatureOn, text, startsAtTop: signatureOn && !isTouched && !isWritten });
      } catch {
        // The message goes out unsigned.
      }
      set({ signatureLoaded: true });
    },

    attach: async (files: UploadFile[]) => {
      isWritten ||= files.length > 0;
      for (const file of files) {
        const { name: filename, type: contentType = UNKNOWN_TYPE } = file;
        const id = `local-${Date.now()}-${filename}`;
        change({ attachments: [...get().attachments, { id, filename, contentType, size: 0, uploading: true }] });
        await apiClient.uploadMailAttachment(file).then(
          (stored) => changeAttachment(id, { ...stored, uploading: false }),
          (failure) => changeAttachment(id, { uploading: false, error: getApiErrorMessage(failure, 'Upload failed') }),
        );
      }
    },
    detach: (id: string) => change({ attachments: get().attachments.filter((file) => file.id !== id) }),

    send: async () => {
      const { attachments, sending } = get();
      if (sending) return;
      if (attachments.some(({ uploading }) => uploading)) {
        return alert('Please wait', 'Attachments are still uploading.');
      }
      if (attachments.some(({ error }) => error)) return alert('Remove failed attachments before sending.');
      set({ sending: true });
      try {
        await Promise.race([draft.stop(), new Promise((goOn) => setTimeout(goOn, LONGEST_WAIT))]);
        useMailStore.getState().upsertLocal(await apiClient.sendMail(toComposeInput(get())));
        finish();
      } catch (failure) {
        change({ sending: false });
        alert('Send failed', getApiErrorMessage(failure, 'Could not send message.'));
      }
    },
    cancel: () => void (get().sending || finish()),

    /** The person has left without sending or cancelling: what they have written stays in Drafts, but no signature alone. */
    leave: () => {
      if (!isDone) (isWritten ? draft.flush() : draft.discard()).then(refreshList, refreshList);
    },
  };
}
