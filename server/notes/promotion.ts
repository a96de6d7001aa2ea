import type { NotePromote, NotesWikiSpace, SessionUser } from '@/shared';

import { admit } from '../core/access';
import { checkSeen } from '../core/newest';
import type { Org } from '../core/store';
import { createPage } from '../wiki/pages';
import { mayWrite, spacesFor } from '../wiki/spaces';
import { keepNote, ownNote, type StoredNote } from './notes';

/** The spaces of the wiki to which somebody can hand in a note. */
export function wikiSpacesForNotes(org: Org, user: SessionUser): NotesWikiSpace[] {
  admit(org, user, 'wiki');
  return spacesFor(org, user)
    .filter((space) => mayWrite(space, user))
    .map(({ id, name }) => ({ id, name }));
}

const asMarkdown = ({ body, checklist }: StoredNote) =>
  [body.trim(), checklist.map(({ done, text }) => `- [${done ? 'x' : ' '}] ${text}`).join('\n')]
    .filter(Boolean)
    .join('\n\n');

/** Makes a draft in the wiki of a note, once. The note stays. */
export function promoteNote(org: Org, user: SessionUser, id: string, step: NotePromote): StoredNote {
  admit(org, user, 'wiki');
  const note = ownNote(org, user, id);
  if (note.promotedPageId) return note;
  checkSeen({ title: note.title, body: note.body, checklist: note.checklist }, step);
  const about = { spaceId: step.spaceId, title: note.title || 'Untitled note', body: asMarkdown(note) };
  const page = createPage(org, user, about);
  return keepNote(org, { ...note, promotedPageId: page.id, promotedTitle: page.title });
}
