import { fingerprint } from '@/shared/fingerprint';
import type { FormAction, FormRecord } from '@/shared/forms';

/** A task that no board would take. */
export const isAimless = ({ kind, enabled, projectId }: FormAction) => kind === 'work_task' && enabled && !projectId;

type About = Pick<FormRecord, 'status' | 'draft' | 'published'>;

/** What a form does not do yet, although it was saved or published, or shows as if it were. */
export function missingIn({ status, draft, published }: About, unsaved: string[]): string[] {
  const isBehind = status === 'live' && fingerprint(draft) !== fingerprint(published);
  return [
    ...unsaved.map((page) => `What was changed in ${page} is not saved, and does nothing yet. Save it, then publish.`),
    draft.actions.some(isAimless) &&
      'Responses make no task yet: its project is missing. Choose one in Logic & actions, then publish.',
    isBehind && 'The public form still works as it was last published. Publish to change it.',
  ].filter((line) => line !== false);
}
