import { z } from 'zod';

import {
  createNotebookSchema,
  createNoteSchema,
  noteAskSchema,
  noteClipSchema,
  notePromoteSchema,
  noteTagRenameSchema,
  noteTaskSchema,
  noteTodaySchema,
  updateNotebookSchema,
  updateNoteSchema,
} from '@/shared';
import { text } from '@/shared/fields.rules';

import { now } from '../core/clock';
import type { MemberDoors } from '../core/doors';
import { ADDS, CAN_BE_UNDONE } from '../core/unseen';
import { findLinks } from './links';
import { createNotebook, updateNotebook } from './notebooks';
import {
  createNote,
  deleteNote,
  listNotes,
  openNote,
  restoreNote,
  summarizeNotes,
  trashNote,
  updateNote,
  viewNote,
} from './notes';
import { askNotes, notesOverview, renameTag } from './overview';
import { promoteNote, wikiSpacesForNotes } from './promotion';
import { notesToday, openDailyNote } from './today';
import { makeTask, projectsForNotes } from './work';

const word = text().optional();
const listQuery = z.object({ q: word, notebookId: word, tag: word, trashed: word, daily: word });
const linkQuery = z.object({ q: text(0, 200).default('') });

const today = () => now().toISOString().slice(0, 10);

export function noteRoutes(on: MemberDoors) {
  const undoable = on.unseen(CAN_BE_UNDONE);

  on.get('/notes', ({ org, user }) => notesOverview(org, user));
  on.get('/notes/items', listQuery, ({ org, user, query: { trashed, ...query } }) =>
    summarizeNotes(org, listNotes(org, user, { ...query, trashed: Boolean(trashed) })),
  );
  on.post('/notes/notebooks', createNotebookSchema, ({ org, user, body }) => void createNotebook(org, user, body));
  on.patch('/notes/notebooks/:id', updateNotebookSchema, ({ org, user, params, body }) =>
    updateNotebook(org, user, params.id, body),
  );

  on.get('/notes/today', noteTodaySchema, ({ org, user, query }) => notesToday(org, user, query.date ?? today()));
  on.post('/notes/today', noteTodaySchema, ({ org, user, body }) =>
    viewNote(org, openDailyNote(org, user, body.date ?? today(), body.timezone)),
  );
  on.post('/notes/ask', noteAskSchema, ({ org, user, body }) => askNotes(org, user, body.q));
  on.post('/notes/clip', noteClipSchema, ({ org, user, body: { url, body = '', tags = [], ...clip } }) =>
    viewNote(
      org,
      createNote(org, user, {
        ...clip,
        body: [url, body].filter(Boolean).join('\n\n'),
        tags: [...new Set(['clip', ...tags])],
      }),
    ),
  );
  on.post('/notes/tags/rename', noteTagRenameSchema, ({ org, user, body }) => renameTag(org, user, body.from, body.to));
  on.post('/notes/tags/merge', noteTagRenameSchema, ({ org, user, body }) => renameTag(org, user, body.from, body.to));
  on.get('/notes/link-search', linkQuery, ({ org, user, query }) => findLinks(org, user, query.q));
  on.get('/notes/projects', ({ org, user }) => projectsForNotes(org, user));
  on.get('/notes/wiki-spaces', ({ org, user }) => wikiSpacesForNotes(org, user));

  on.post('/notes', createNoteSchema, ({ org, user, body }) => viewNote(org, createNote(org, user, body)));
  on.get('/notes/:id', ({ org, user, params }) => openNote(org, user, params.id));
  on.patch('/notes/:id', updateNoteSchema, ({ org, user, params, body }) =>
    viewNote(org, updateNote(org, user, params.id, body)),
  );
  on.delete('/notes/:id', ({ org, user, params, step }) => deleteNote(org, user, params.id, step));
  undoable.post('/notes/:id/trash', ({ org, user, params }) => trashNote(org, user, params.id));
  undoable.post('/notes/:id/restore', ({ org, user, params }) => restoreNote(org, user, params.id));
  on.unseen(ADDS).post('/notes/:id/task', noteTaskSchema, ({ org, user, params, body }) =>
    viewNote(org, makeTask(org, user, params.id, body)),
  );
  on.post('/notes/:id/promote', notePromoteSchema, ({ org, user, params, step }) =>
    viewNote(org, promoteNote(org, user, params.id, step)),
  );
}
