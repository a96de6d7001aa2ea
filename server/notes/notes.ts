import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { createNoteSchema, Note, NoteSummary, SessionUser, updateNoteSchema } from '@/shared';
import { DAY } from '@/shared/basics/durations';
import { isSame } from '@/shared/basics/isSame';

import { fromNow, now } from '../core/clock';
import { onDue } from '../core/jobs';
import { checkSeen, onNewest } from '../core/newest';
import { ownerName } from '../core/people';
import { refuse } from '../core/refusals';
import { remember } from '../core/remember';
import type { Org } from '../core/store';
import { workItems } from '../projects/records';
import { viewItem } from '../projects/workItems';
import { maySee, notebookFor, notebooks } from './notebooks';

export type StoredNote = Omit<Note, 'notebookName' | 'ownerName' | 'readOnly'> & {
  notebookId: string;
  ownerId: string;
  tags: string[];
  /** The day whose note this is. */
  dailyDate: string | null;
  updatedAt: string;
  trashedAt: string | null;
};

const TRASH_DAYS = 30;

/** An earlier version of a note. */
type NoteVersion = Pick<StoredNote, 'id' | 'title' | 'body' | 'checklist' | 'updatedAt'> & { noteId: string };

const notes = (org: Org) => org.records<StoredNote>('note');
const versions = (org: Org) => org.records<NoteVersion>('note-version');

function removeNote(org: Org, id: string) {
  notes(org).remove(id);
  versions(org).removeWhere({ noteId: id });
}

type Owned = Pick<StoredNote, 'ownerId' | 'notebookId'>;

/** What a person may do with notes. It caches the notebooks, for the length of one request. */
export function rightsOf(org: Org, user: SessionUser) {
  const notebookOf = remember((id: string) => notebooks(org).find(id));
  return {
    mayRead: ({ ownerId, notebookId }: Owned) => {
      const notebook = notebookOf(notebookId);
      return ownerId === user.id || Boolean(notebook && maySee(notebook, user));
    },
    /** Whether a person may change a note: it belongs to whoever wrote it, and to the owner of its notebook. */
    mayChange: ({ ownerId, notebookId }: Owned) => [ownerId, notebookOf(notebookId)?.ownerId].includes(user.id),
  };
}

const gone = 'This note no longer exists.';

function findNote(org: Org, user: SessionUser, id: string) {
  const { mayRead, mayChange } = rightsOf(org, user);
  const note = notes(org).need(id, gone, (one) => mayRead(one) && (!one.trashedAt || mayChange(one)));
  return { note, readOnly: !mayChange(note) };
}

export function ownNote(org: Org, user: SessionUser, id: string): StoredNote {
  const { note, readOnly } = findNote(org, user, id);
  return readOnly ? refuse(403, 'You can read this note, but not change it.') : note;
}

/** A note as people read it. What its list says of a task is the task's state now. */
export function viewNote(
  org: Org,
  { notebookId, ownerId, tags, dailyDate, updatedAt, trashedAt, ...note }: StoredNote,
) {
  const checklist = note.checklist.map((entry) => {
    const item = entry.workItemId ? workItems(org).find(entry.workItemId) : undefined;
    return item ? { ...entry, workKey: item.key, workStatus: viewItem(org, item).status } : entry;
  });
  return {
    ...note,
    checklist,
    notebookName: notebooks(org).find(notebookId)?.name ?? '',
    ownerName: ownerName(org, ownerId),
  } satisfies Note;
}

function checkNotTrashed({ trashedAt }: StoredNote) {
  if (trashedAt) refuse(409, 'This note is in the trash. Restore it first.');
}

export function openNote(org: Org, user: SessionUser, id: string): Note {
  const { note, readOnly } = findNote(org, user, id);
  checkNotTrashed(note);
  return { ...viewNote(org, note), readOnly };
}

export const keepNote = (org: Org, note: StoredNote) =>
  notes(org).put(
    { ...note, updatedAt: now().toISOString() },
    [note.title, note.body, ...note.tags, ...note.checklist.map(({ text }) => text)].join(' '),
  );

export function createNote(org: Org, user: SessionUser, input: output<typeof createNoteSchema>): StoredNote {
  const { title = '', body = '', checklist = [], tags = [], pinned = false, dailyDate = null } = input;
  return keepNote(org, {
    id: randomUUID(),
    title,
    body,
    checklist,
    tags,
    pinned,
    dailyDate,
    links: [],
    notebookId: notebookFor(org, user, input.notebookId).id,
    ownerId: user.id,
    revisionCount: 0,
    updatedAt: '',
    trashedAt: null,
  });
}

export function updateNote(org: Org, user: SessionUser, id: string, input: output<typeof updateNoteSchema>) {
  const note = ownNote(org, user, id);
  const { notebookId, ...changes } = onNewest(viewNote(org, note), input);
  checkNotTrashed(note);
  const place = notebookId ? notebookFor(org, user, notebookId).id : note.notebookId;
  const { title, body, checklist, updatedAt, revisionCount } = note;
  const saved = { ...note, ...changes, notebookId: place };
  const isAsBefore = isSame([title, body, checklist], [saved.title, saved.body, saved.checklist]);
  if (revisionCount > 0 && isAsBefore) return keepNote(org, saved); // Such as a retry whose first try has arrived.
  if (revisionCount > 0) versions(org).put({ id: randomUUID(), noteId: id, title, body, checklist, updatedAt });
  return keepNote(org, { ...saved, revisionCount: revisionCount + 1 });
}

type Criteria = { q?: string; notebookId?: string; tag?: string; trashed?: boolean; daily?: string };

/** Fields that only the page of a note shows. */
const UNLISTED = ['body', 'updatedAt'] as const;
type ListedNote = Omit<StoredNote, (typeof UNLISTED)[number]>;

/** A person's notes: pinned ones first, then the newest. In the trash people see what they may bring back. */
export function listNotes(org: Org, user: SessionUser, criteria: Criteria = {}): ListedNote[] {
  const { q, notebookId, tag, trashed = false, daily } = criteria;
  const { mayRead, mayChange } = rightsOf(org, user);
  const isAsked = (note: ListedNote) =>
    (trashed ? note.trashedAt && mayChange(note) : mayRead(note)) && (!tag || note.tags.includes(tag));
  return notes(org)
    .where(
      { ...(!trashed && { trashedAt: null }), ...(notebookId && { notebookId }), ...(daily && { dailyDate: daily }) },
      { by: 'updatedAt', descending: true, words: q, without: UNLISTED },
    )
    .filter(isAsked)
    .sort((a, b) => Number(b.pinned) - Number(a.pinned));
}

/** Notes as their list shows them. */
export function summarizeNotes(org: Org, listed: ListedNote[]): NoteSummary[] {
  const nameOf = remember((id: string) => notebooks(org).find(id)?.name ?? '');
  const ownerOf = remember((id: string) => ownerName(org, id));
  return listed.map((note) => ({
    id: note.id,
    title: note.title,
    checklist: note.checklist,
    links: note.links,
    pinned: note.pinned,
    revisionCount: note.revisionCount,
    promotedPageId: note.promotedPageId ?? null,
    promotedTitle: note.promotedTitle ?? null,
    notebookName: nameOf(note.notebookId),
    ownerName: ownerOf(note.ownerId),
  }));
}

export function trashNote(org: Org, user: SessionUser, id: string) {
  const trashedAt = now().toISOString();
  notes(org).put({ ...ownNote(org, user, id), trashedAt });
  org.schedule('note-purge', fromNow(TRASH_DAYS * DAY), { id, trashedAt });
}
onDue<{ id: string; trashedAt: string }>('note-purge', (org, { id, trashedAt }) => {
  if (notes(org).find(id)?.trashedAt === trashedAt) removeNote(org, id);
});

export const restoreNote = (org: Org, user: SessionUser, id: string) =>
  void notes(org).put({ ...ownNote(org, user, id), trashedAt: null });

export function deleteNote(org: Org, user: SessionUser, id: string, step: object) {
  const { title, checklist, revisionCount, trashedAt } = ownNote(org, user, id);
  if (!trashedAt) refuse(409, 'Move this note to the trash first.');
  checkSeen({ title, checklist }, step);
  checkSeen(
    { revisionCount },
    step,
    'You have written in this note elsewhere meanwhile. Read it again, then delete it.',
  );
  removeNote(org, id);
}

/** Removes the private notes of somebody who leaves. Those in notebooks of the company go to somebody else. */
export function removeNotesOf(org: Org, ownerId: string, heirId: string) {
  for (const notebook of notebooks(org).where({ ownerId }))
    if (notebook.shared) notebooks(org).put({ ...notebook, ownerId: heirId });
    else notebooks(org).remove(notebook.id);
  for (const note of notes(org).where({ ownerId })) {
    const notebook = notebooks(org).find(note.notebookId);
    if (notebook?.shared) notes(org).put({ ...note, ownerId: notebook.ownerId, dailyDate: null });
    else removeNote(org, note.id);
  }
}
