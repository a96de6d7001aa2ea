import { z } from 'zod';

import { isDate } from './basics/days';
import { isoDay, partialOf, text, trimmed } from './fields.rules';
import { NOTE_COLORS, NOTE_LINK_KINDS } from './notes';

const day = isoDay().refine(isDate, 'There is no such day');
const tag = trimmed(0, 40).regex(/^[a-z0-9][a-z0-9-]*$/i, 'Use letters, numbers, and hyphens.');
const tags = z.array(tag).max(20).optional();
const body = text(0, 100_000).optional();
const notebookId = text(1).optional();

export const noteChecklistSchema = z.object({
  id: text(1, 80),
  text: trimmed(1, 300),
  done: z.boolean(),
  workItemId: text().nullish(),
  workKey: text().nullish(),
  workStatus: text().nullish(),
});

export const noteLinkSchema = z.object({
  kind: z.enum(NOTE_LINK_KINDS),
  id: text(1, 80),
  label: trimmed(1, 200),
  detail: trimmed(0, 200).optional(),
});

export const createNoteSchema = z.object({
  notebookId,
  title: trimmed(0, 200).optional(),
  body,
  tags,
  dailyDate: day.nullish(),
  pinned: z.boolean().optional(),
  checklist: z.array(noteChecklistSchema).max(100).optional(),
});
export type CreateNote = z.input<typeof createNoteSchema>;

export const updateNoteSchema = createNoteSchema.extend({ links: z.array(noteLinkSchema).max(40).optional() });
export type UpdateNote = z.input<typeof updateNoteSchema>;

export const createNotebookSchema = z.object({
  name: trimmed(1, 80),
  color: z.enum(NOTE_COLORS).optional(),
  shared: z.boolean().optional(),
});
export type CreateNotebook = z.input<typeof createNotebookSchema>;

export const updateNotebookSchema = partialOf(createNotebookSchema);
export type UpdateNotebook = z.input<typeof updateNotebookSchema>;

/** Makes a task of an entry of the checklist. */
export const noteTaskSchema = z.object({ projectId: text(1), checklistId: text(1) });
export type NoteTask = z.input<typeof noteTaskSchema>;

/** Makes a draft in the wiki of a note. */
export const notePromoteSchema = z.object({ spaceId: text(1), parentId: text().nullish() });
export type NotePromote = z.input<typeof notePromoteSchema>;

export const noteAskSchema = z
  .object({ q: trimmed(0, 300) })
  .refine(({ q }) => q, 'Write the words that you are looking for');

export const noteTagRenameSchema = z.object({ from: tag, to: tag });

export const noteClipSchema = z.object({
  title: trimmed(1, 200),
  url: trimmed(0, 2000).optional(),
  body,
  notebookId,
  tags,
});
export type NoteClip = z.input<typeof noteClipSchema>;

export const noteTodaySchema = z.object({
  date: day.optional(),
  /** The person's time zone, in which a meeting has its day and its time. */
  timezone: text(0, 64).optional(),
});
