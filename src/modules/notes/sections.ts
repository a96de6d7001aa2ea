import { countLabel } from '@/shared/countLabel';
import { dayText } from '@/shared/days';
import type { NoteChecklistItem, NoteLink } from '@/shared/notes';

const SECTIONS = ['', 'today', 'notebooks', 'ask', 'tags', 'trash', 'clip', 'share'] as const;
export type NotesSection = (typeof SECTIONS)[number];

/** The section that an entry of the drawer names, with or without "notes/" before it. What is unknown shows all notes. */
export function sectionOf(path = ''): NotesSection {
  const name = path.replace(/^notes(\/|$)/, '');
  return SECTIONS.find((section) => section === name) ?? '';
}

/** "2025-03-05": the day that it is where the phone is. */
export const localDate = (now = new Date()) => dayText(now);

/** "☑ Order brass · LAMP-3 done" */
export function entryLine({ done, text, workKey, workStatus }: NoteChecklistItem) {
  const task = workKey ? ` · ${workKey} ${workStatus ?? ''}` : '';
  return `${done ? '☑' : '☐'} ${text}${task}`;
}

export const linkLine = ({ kind, label }: NoteLink) => `${kind}: ${label}`;

export const savedLine = (revisions: number) => `Saved. ${countLabel(revisions, 'saved version')}.`;
