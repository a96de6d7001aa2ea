import { countLabel } from '@/shared/basics/countLabel';
import { dayText } from '@/shared/basics/days';
import type { NoteChecklistItem, NoteLink } from '@/shared/notes';

const SECTIONS = ['', 'today', 'notebooks', 'ask', 'tags', 'trash', 'clip', 'share'] as const;
export type NotesSection = (typeof SECTIONS)[number];

/** The section that an entry of the drawer names, with or without "notes/" before it. An unknown one is all notes. */
export function sectionOf(path = ''): NotesSection {
  const name = path.replace(/^notes(\/|$)/, '');
  return SECTIONS.find((section) => section === name) ?? '';
}

/** The day in the phone's time zone: "2025-03-05". */
export const localDate = (now = new Date()) => dayText(now);

/** An entry as a line of text: "☑ Order brass · LAMP-3 done" */
export function entryLine({ done, text, workKey, workStatus }: NoteChecklistItem) {
  const task = workKey ? ` · ${workKey} ${workStatus ?? ''}` : '';
  return `${done ? '☑' : '☐'} ${text}${task}`;
}

export const linkLine = ({ kind, label }: NoteLink) => `${kind}: ${label}`;

export const savedLine = (revisions: number) => `Saved. ${countLabel(revisions, 'saved version')}.`;
