/** The colours of notebooks. */
export const NOTE_COLORS = ['slate', 'blue', 'green', 'amber', 'red'] as const;
export const NOTE_LINK_KINDS = ['contact', 'deal', 'event', 'work'] as const;

export const NOTES_ASK_NOTE =
  'Ask matches words in notes you can read. It does not call a model, and every answer cites a note.';

export type NoteChecklistItem = {
  id: string;
  text: string;
  done: boolean;
  /** The task that was made of the entry, with its status when the note was last opened. */
  workItemId?: string | null;
  workKey?: string | null;
  workStatus?: string | null;
};

export type NoteLink = { kind: (typeof NOTE_LINK_KINDS)[number]; id: string; label: string; detail?: string };

/** Whether something can only be read, since a colleague has shared it with the company. */
type Readable = { readOnly?: boolean };

export type Note = Readable & {
  id: string;
  title: string;
  /** The text, in Markdown. */
  body: string;
  checklist: NoteChecklistItem[];
  links: NoteLink[];
  notebookName: string;
  ownerName: string;
  pinned: boolean;
  revisionCount: number;
  /** The wiki page that was made of the note. */
  promotedPageId?: string | null;
  promotedTitle?: string | null;
};

/** A note without its text, which lists leave out. */
export type NoteSummary = Omit<Note, 'body' | 'readOnly'>;

/** A notebook. The company sees a shared one, and only its owner any other. */
export type Notebook = Readable & { id: string; name: string; shared: boolean; noteCount: number; ownerName: string };

export type NotesOverview = { notebooks: Notebook[]; tags: { tag: string; count: number }[] };

export type NotesToday = {
  events: { id: string; startAt: string; endAt: string; title: string }[];
  /** The note of the day. */
  note?: { id: string; title: string } | null;
  /** A line to show under the date. */
  noteText: string;
};

export type NotesAnswer = {
  answer: string;
  /** A line to show under the answer. */
  note: string;
  citations: { id: string; title: string }[];
};

export type NotesWikiSpace = { id: string; name: string };
