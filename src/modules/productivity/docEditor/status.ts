import { countLabel } from '@/shared/basics/countLabel';
import type { Document } from '@/shared/docs';

import { relativeWhen } from '../docText';
import { IN_TRASH, isSafe, type SaveStatus } from '../saving';

type Tone = 'neutral' | 'good' | 'bad';

const TEXTS: Partial<Record<SaveStatus, [text: string, tone: Tone]>> = {
  saving: ['Saving…', 'neutral'],
  error: ['Save failed', 'bad'],
  dirty: ['Unsaved changes', 'neutral'],
};

/** How far a document is saved, in words. */
export function statusLine(
  status: SaveStatus,
  isReady: boolean,
  { updatedAt, lastEditedByName, isTrashed }: Pick<Document, 'updatedAt' | 'lastEditedByName' | 'isTrashed'>,
  today?: Date,
): [text: string, tone: Tone] {
  const waiting: [string, Tone] | undefined =
    status === 'idle' && !isReady ? ['Loading editor…', 'neutral'] : undefined;
  const saved = `Saved · edited ${relativeWhen(updatedAt, today)} by ${lastEditedByName || 'you'}`;
  if (isTrashed && isSafe(status)) return [IN_TRASH, 'bad'];
  return TEXTS[status] ?? waiting ?? [saved, 'good'];
}

/** How long a document is, and whether it can only be read. */
export const footerLine = (wordCount: number, charCount: number | undefined, readOnly: boolean) =>
  [countLabel(wordCount, 'word'), typeof charCount === 'number' && `${charCount} characters`, readOnly && 'View only']
    .filter(Boolean)
    .join(' · ');
