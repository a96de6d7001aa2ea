import { countLabel } from '@/shared/basics/countLabel';
import type { Document } from '@/shared/docs';
import { GOLD, HUES } from '@/theme/palettes';

import { type DocsSection, relativeWhen } from '../docText';

const ACCENTS = [GOLD, HUES.blue, HUES.green, '#A78BFA', HUES.red] as const;

/** The colour of a document, which differs from that of its neighbours. */
export const accentFor = (index: number) => ACCENTS[index % ACCENTS.length];

const TONES = [
  { words: /how/i, tone: HUES.blue },
  { words: /meeting/i, tone: HUES.green },
  { words: /brief|project/i, tone: HUES.red },
];

export const templateTone = (title: string) => TONES.find(({ words }) => words.test(title))?.tone ?? '#8792B8';

export const ownerLabel = ({ ownerId, ownerName }: Document, userId?: string) =>
  ownerId === userId ? 'You' : ownerName || 'Someone';

export const wordsLabel = ({ wordCount }: Document) => countLabel(wordCount, 'word');

/** The line under the heading. A list that was cut does not tell whether all were edited today. */
export function sectionSubtitle(
  section: DocsSection,
  documents: Pick<Document, 'updatedAt'>[],
  total: number,
  today?: Date,
) {
  const isToday = section === '' && total > 0 && documents.length === total;
  const allToday = isToday && documents.every(({ updatedAt }) => relativeWhen(updatedAt, today) === 'today');
  return `${countLabel(total, 'document')}${allToday ? ' · all edited today' : ''}`;
}

const NOTHING: Record<DocsSection, string> = {
  '': 'No documents yet.',
  shared: 'Nothing shared with you yet.',
  starred: 'No starred documents yet.',
  templates: 'No templates yet.',
  trash: 'Trash is empty',
};

export const emptyMessage = (section: DocsSection, search: string) =>
  search ? 'No documents match that search.' : NOTHING[section];
