import type { Note, NoteSummary, NotesAnswer, NotesOverview, NotesToday, NotesWikiSpace } from '@/shared/notes';
import type {
  CreateNote,
  CreateNotebook,
  NoteClip,
  NotePromote,
  NoteTask,
  UpdateNote,
  UpdateNotebook,
} from '@/shared/requests';

import { ifSet, type RestClient, url } from './rest';

type Criteria = { q?: string; notebookId?: string; tag?: string; trashed?: boolean; daily?: string };

export const noteOperations = (rest: RestClient) => ({
  notesOverview: () => rest.get<NotesOverview>('/notes'),
  notesItems: ({ q, notebookId, tag, trashed, daily }: Criteria = {}) =>
    rest.get<NoteSummary[]>('/notes/items', ifSet({ q, notebookId, tag, trashed: trashed && 1, daily })),
  note: (id: string) => rest.get<Note>(url`/notes/${id}`),
  createNote: (input: CreateNote) => rest.post<Note>('/notes', input),
  updateNote: (id: string, input: UpdateNote) => rest.patch<Note>(url`/notes/${id}`, input),
  trashNote: (id: string) => rest.post<void>(url`/notes/${id}/trash`, {}),
  restoreNote: (id: string) => rest.post<void>(url`/notes/${id}/restore`, {}),
  deleteNote: (id: string, seen?: object) => rest.delete<void>(url`/notes/${id}`, seen),
  createNotebook: (input: CreateNotebook) => rest.post<void>('/notes/notebooks', input),
  updateNotebook: (id: string, input: UpdateNotebook) => rest.patch<void>(url`/notes/notebooks/${id}`, input),
  notesToday: (date?: string) => rest.get<NotesToday>('/notes/today', ifSet({ date })),
  notesOpenToday: (date?: string, timezone?: string) => rest.post<Note>('/notes/today', { date, timezone }),
  notesAsk: (q: string) => rest.post<NotesAnswer>('/notes/ask', { q }),
  notesClip: (input: NoteClip) => rest.post<Note>('/notes/clip', input),
  notesTask: (id: string, input: NoteTask) => rest.post(url`/notes/${id}/task`, input),
  notesPromote: (id: string, input: NotePromote) => rest.post<Note>(url`/notes/${id}/promote`, input),
  notesRenameTag: (from: string, to: string) => rest.post<{ updated: number }>('/notes/tags/rename', { from, to }),
  notesMergeTag: (from: string, to: string) => rest.post('/notes/tags/merge', { from, to }),
  notesLinkSearch: (q: string) => rest.get('/notes/link-search', { q }),
  notesProjects: () => rest.get('/notes/projects'),
  notesWikiSpaces: () => rest.get<NotesWikiSpace[]>('/notes/wiki-spaces'),
});
