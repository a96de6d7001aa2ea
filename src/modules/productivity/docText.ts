import { cut } from '@/shared/basics/cut';
import { daysBetween, formatDate } from '@/shared/basics/days';
import type { Document } from '@/shared/docs';
import { plainTextFromDocContent } from '@/shared/docText';
import type { DocCriteria } from '@/shared/requests';

const isToken = (text: string) => /^\[[^\]]+\]$/.test(text);

/** A text without the title that it begins with, whatever its letters' case. "Plan" does not begin "Planning". */
function withoutTitle(text: string, title: string) {
  const rest = text.slice(title.length);
  const repeats = text.slice(0, title.length).toLowerCase() === title.toLowerCase() && !/^[\p{L}\p{N}]/u.test(rest);
  return title && repeats ? rest.replace(/^[\s:\-–—]+/, '') : text;
}

/** The first sentence of a document, for lists, without a title or picture that would say nothing there. */
export function docPreviewLine({ title, plainText, content }: Pick<Document, 'title' | 'plainText' | 'content'>) {
  const name = title.trim();
  const text = (plainText?.trim() || plainTextFromDocContent(content)).replace(/\s+/g, ' ').trim();
  const body = withoutTitle(text, name);
  const sentence = (/^.*?[.!?](?=\s|$)/.exec(body)?.[0] ?? body).trim();
  if (isToken(body) || isToken(sentence) || sentence.toLowerCase() === name.toLowerCase()) return '';
  return sentence.length > 180 ? `${cut(sentence, 177).trimEnd()}…` : sentence;
}

/** A day as people say it: "Today", "3 days ago", or the date in the phone's own way. */
export function formatRelative(when: string, now = new Date()) {
  const date = new Date(when);
  const days = daysBetween(date, now);
  if (days <= 0) return 'Today';
  if (days === 1) return 'Yesterday';
  return days < 7 ? `${days} days ago` : formatDate(date);
}

/** The day within a sentence: "Edited today". */
export const relativeWhen = (when: string, now?: Date) =>
  formatRelative(when, now).replace(/^(Today|Yesterday)$/, (word) => word.toLowerCase());

const SECTIONS = {
  '': 'Documents',
  shared: 'Shared with me',
  starred: 'Starred',
  templates: 'Templates',
  trash: 'Trash',
};
export type DocsSection = keyof typeof SECTIONS;

/** The section of a path of the drawer, such as "docs/shared". An unknown one leads to the person's own documents. */
export function docsSectionFromPath(path = ''): DocsSection {
  const section = path.replace(/^docs\//, '');
  return Object.hasOwn(SECTIONS, section) ? (section as DocsSection) : '';
}

export type FilesSection = Exclude<DocsSection, 'templates'>;

/** Which files a section asks the server for. */
export const SECTION_CRITERIA: Record<FilesSection, DocCriteria> = {
  '': { ownedByMe: true, trashed: false },
  shared: { sharedWithMe: true, trashed: false },
  starred: { starred: true, trashed: false },
  trash: { trashed: true },
};

export const docsSectionTitle = (section: DocsSection) => SECTIONS[section];
