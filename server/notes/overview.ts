import { NOTES_ASK_NOTE, type NotesAnswer, type NotesOverview, type SessionUser } from '@/shared';

import { findAnswers, lineOf } from '../core/answers';
import { ownerName } from '../core/people';
import type { Org } from '../core/store';
import { notebooksFor } from './notebooks';
import { keepNote, listNotes, mayChange, type StoredNote } from './notes';

export function notesOverview(org: Org, user: SessionUser): NotesOverview {
  const readable = listNotes(org, user);
  const counts = new Map<string, number>();
  for (const tag of readable.flatMap(({ tags }) => tags)) counts.set(tag, (counts.get(tag) ?? 0) + 1);
  return {
    notebooks: notebooksFor(org, user).map(({ id, name, shared, ownerId }) => ({
      id,
      name,
      shared,
      noteCount: readable.filter(({ notebookId }) => notebookId === id).length,
      ownerName: ownerName(org, ownerId),
      readOnly: ownerId !== user.id,
    })),
    tags: [...counts].map(([tag, count]) => ({ tag, count })).sort((a, b) => a.tag.localeCompare(b.tag)),
  };
}

/** Gives a tag another name, in every note that the person may change. Where a note has both, one stays. */
export function renameTag(org: Org, user: SessionUser, from: string, to: string) {
  const tagged = listNotes(org, user, { tag: from }).filter((note) => mayChange(org, user, note));
  for (const note of tagged)
    keepNote(org, { ...note, tags: [...new Set(note.tags.map((tag) => (tag === from ? to : tag)))] });
  return { updated: tagged.length };
}

const MOST = 5;
const NOTHING = 'No note that you can read has these words.';

/** The passages that hold what was asked for, each with the note that it stands in. */
export function askNotes(org: Org, user: SessionUser, q: string): NotesAnswer {
  const textOf = ({ body, checklist }: StoredNote) => [body, ...checklist.map(({ text }) => text)].join('\n');
  const found = findAnswers(listNotes(org, user), q, (note) => ({ title: note.title, text: textOf(note) }));
  const cited = found.slice(0, MOST);
  return {
    answer: cited.map((note) => lineOf(textOf(note), q) || note.title).join('\n') || NOTHING,
    note: NOTES_ASK_NOTE,
    citations: cited.map(({ id, title }) => ({ id, title: title || 'Untitled note' })),
  };
}
