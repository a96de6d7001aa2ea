import type { NoteTask, SessionUser } from '@/shared';
import { createWorkItemSchema, hasModule } from '@/shared';

import { admit } from '../core/access';
import { refuse } from '../core/refusals';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { listProjects } from '../projects/projects';
import { createWorkItem } from '../projects/workItems';
import { keepNote, ownNote } from './notes';

/** The projects that somebody may add tasks to. */
export const projectsForNotes = (org: Org, user: SessionUser) =>
  hasModule(user, 'projects') ? listProjects(org).map(({ id, name }) => ({ id, name })) : [];

/** Makes a task of an entry of a note's list, once. */
export function makeTask(org: Org, user: SessionUser, id: string, { projectId, checklistId }: NoteTask) {
  admit(org, user, 'projects');
  const note = ownNote(org, user, id);
  const entry = note.checklist.find((one) => one.id === checklistId) ?? refuse(404, 'This entry no longer exists.');
  if (entry.workItemId) return note;
  const item = createWorkItem(org, user, accept(createWorkItemSchema, { projectId, title: entry.text }));
  const done = { ...entry, workItemId: item.id, workKey: item.key, workStatus: item.status };
  return keepNote(org, { ...note, checklist: note.checklist.map((one) => (one === entry ? done : one)) });
}
