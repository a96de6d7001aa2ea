import { createStore } from 'zustand';

import type { Document, RichDoc } from '@/shared/docs';
import { emptyDoc } from '@/shared/docText';
import { alert } from '@/ui/dialogs/dialogs';

type Message = { type?: string; content?: RichDoc; wordCount?: number; updatedAt?: string; message?: string };

/** How many milliseconds the editor's page may take to report its content: a long text takes an old phone seconds. */
const PATIENCE = 4000;

/** After how many milliseconds of typing without a pause the page is asked for its content, so that it is saved, too. */
const LONGEST_WAIT = 3000;

/** The text of a document as it is stored. Anything else becomes an empty one. */
export const contentOf = ({ content }: Document): RichDoc =>
  (content as RichDoc | null | undefined)?.type === 'doc' ? (content as RichDoc) : emptyDoc();

const read = (text: string): Message => {
  try {
    return JSON.parse(text) ?? {};
  } catch {
    return {};
  }
};

/**
 * The text of an open document, between the page in which it is written and the one who saves it. Nothing is passed on
 * before the page has said how it writes the text that it was given: only what differs from that was typed.
 * `goOn` hears which state of the document the person goes on from.
 */
export function createWriting(
  file: Document,
  save: (content: RichDoc) => void,
  goOn: (content: RichDoc, updatedAt: string) => void,
) {
  const start = (doc: Document) => ({
    content: contentOf(doc),
    wordCount: doc.wordCount ?? 0,
    isLoaded: false,
    isReady: false,
    isTyping: false,
  });
  /** Each opening has a page of its own. */
  const store = createStore(() => ({ ...start(file), opening: 0 }));
  const { getState: get, setState: set } = store;
  let post: (message: object) => void = () => {};
  let editable = false;
  let known: string | undefined;
  /** The newest state that the server is known to hold, and the one on which the page's own changes are based. */
  let newest = file;
  let shown = file.updatedAt;
  let isSaved = true;
  let asking: ReturnType<typeof setTimeout> | undefined;

  /** Shows what was written elsewhere, where everything of this page is saved. */
  function renew() {
    if (!isSaved || !known || newest.updatedAt === shown) return;
    const { updatedAt } = newest;
    const content = contentOf(newest);
    if (JSON.stringify(content) === known) shown = updatedAt;
    else post({ type: 'renewContent', known, content, updatedAt });
  }

  const ask = () => post({ type: 'getContent' });
  const tellEditable = () => post({ type: 'setEditable', editable });

  const hear: Record<string, (message: Message) => void> = {
    ready: () => {
      set({ isLoaded: true, isReady: true, isTyping: false });
      post({ type: 'setContent', content: get().content });
      tellEditable();
    },
    baseline: ({ content }) => {
      // A page that the phone has ended begins with what was typed, which may not be saved yet.
      if (content && !known) goOn(content, shown);
      known = JSON.stringify(content);
      renew();
    },
    renewed: ({ content, wordCount = 0, updatedAt = shown }) => {
      if (!content) return;
      known = JSON.stringify(content);
      shown = updatedAt;
      set({ content, wordCount });
      goOn(content, shown);
      renew();
    },
    typing: () => {
      set({ isTyping: true });
      clearTimeout(asking);
      asking = setTimeout(ask, LONGEST_WAIT);
    },
    update: ({ content, wordCount = 0 }) => {
      clearTimeout(asking);
      const text = JSON.stringify(content);
      if (content && known && editable && text !== known) {
        known = text;
        set({ content, wordCount });
        save(content);
      }
      set({ isTyping: false });
    },
    error: ({ message }) => {
      set({ isLoaded: true });
      if (!known) post({ type: 'setEditable', editable: false }); // Text that is typed over a document that did not open is not saved.
      alert('Editor', message || 'Editor error');
    },
  };

  /** Goes on with another state of the document, such as an earlier version. */
  const open = (doc: Document) => {
    known = undefined;
    newest = doc;
    shown = doc.updatedAt;
    set(({ opening }) => ({ ...start(doc), opening: opening + 1 }));
  };

  return {
    store,
    /** Takes a message of the page. */
    hear: (text: string) => {
      const message = read(text);
      if (Object.hasOwn(hear, String(message.type))) hear[String(message.type)]?.(message);
    },
    connect: (line: typeof post) => {
      post = line;
    },
    setEditable: (isEditable: boolean) => {
      editable = isEditable;
      tellEditable();
    },
    /** Gets what was typed since the page last reported, and fails when the page does not answer. */
    collect: () => {
      if (!get().isTyping) return Promise.resolve();
      return new Promise<void>((resolve, reject) => {
        const end = (settle: () => void) => {
          clearTimeout(timer);
          stop();
          settle();
        };
        const stop = store.subscribe(({ isTyping }) => isTyping || end(resolve));
        const timer = setTimeout(end, PATIENCE, () => reject(new Error('The editor does not answer.')));
        ask();
      });
    },
    open,
    /** Takes the server's state, and whether it holds all that was typed. */
    renew: (doc: Document, isSafe: boolean) => {
      isSaved = isSafe;
      if (doc.updatedAt >= newest.updatedAt) newest = doc; // An older state may be an answer that a save has overtaken.
      renew();
    },
  };
}
export type Writing = ReturnType<typeof createWriting>;
