import { NOTES_ASK_NOTE, type Note, type NotesAnswer, type NotesOverview, type SessionUser } from '@/shared';
import { countEach } from '@/shared/basics/lists';

import { findAnswers, lineOf } from '../core/answers';
import { ownerName } from '../core/people';
import type { Org } from '../core/store';
import { notebooksFor } from './notebooks';
import { keepNote, listNotes, openNote, ownNote, rightsOf } from './notes';

export function notesOverview(org: Org, user: SessionUser): NotesOverview {
  const readable = listNotes(org, user);
  const tagged = countEach(readable.flatMap(({ tags }) => tags));
  const kept = countEach(readable.map(({ notebookId }) => notebookId));
  return {
    notebooks: notebooksFor(org, user).map(({ id, name, shared, ownerId }) => ({
      id,
      name,
      shared,
      noteCount: kept.get(id) ?? 0,
      ownerName: ownerName(org, ownerId),
      readOnly: ownerId !== user.id,
    })),
    tags: [...tagged].map(([tag, count]) => ({ tag, count })).sort((a, b) => a.tag.localeCompare(b.tag)),
  };
}

/** Gives a tag another name, in every note that the person may change. Where a note has both, one stays. */
export function renameTag(org: Org, user: SessionUser, from: string, to: string) {
  const tagged = listNotes(org, user, { tag: from }).filter(rightsOf(org, user).mayChange);
  for (const { id, tags } of tagged)
    keepNote(org, { ...ownNote(org, user, id), tags: [...new Set(tags.map((tag) => (tag === from ? to : tag)))] });
  return { updated: tagged.length };
}

const MOST = 5;
const NOTHING = 'No note that you can read has these words.';

/** The passages that hold what was asked for, each with the note that it stands in. */
export function askNotes(org: Org, user: SessionUser, q: string): NotesAnswer {
  const textOf = ({ body, checklist }: Note) => [body, ...checklist.map(({ text }) => text)].join('\n');
  const cited = findAnswers(q, (word) => listNotes(org, user, { q: word })).slice(0, MOST);
  return {
    answer: cited.map(({ id, title }) => lineOf(textOf(openNote(org, user, id)), q) || title).join('\n') || NOTHING,
    note: NOTES_ASK_NOTE,
    citations: cited.map(({ id, title }) => ({ id, title: title || 'Untitled note' })),
  };
}
