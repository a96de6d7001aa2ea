import { fingerprint } from '@/shared/basics/fingerprint';
import {
  type Asked,
  actionLabel,
  askedIn,
  type FormAction,
  type FormRecord,
  lacksPerson,
  lacksProject,
} from '@/shared/forms';

/** Why an action that is on never makes a lead or a ticket, if so. */
export function whyNone(action: FormAction, asked: Asked) {
  if (!action.enabled || !lacksPerson(action, asked)) return undefined;
  const record = actionLabel(action.kind);
  if (asked.anonymous) return `An anonymous form creates no ${record}: it keeps no name and no email.`;
  return `Without ${action.kind === 'crm_lead' ? 'a name or' : 'an'} email field, a response creates no ${record}.`;
}

type About = Pick<FormRecord, 'name' | 'publicName' | 'status' | 'draft' | 'published'>;

/** What a form does not do yet, although it was saved or published, or shows as if it were. */
export function missingIn({ name, publicName, status, draft, published }: About, unsaved: string[]): string[] {
  const isBehind = status === 'live' && fingerprint([name, draft]) !== fingerprint([publicName, published]);
  return [
    ...unsaved.map((page) => `What was changed in ${page} is not saved, and does nothing yet. Save it, then publish.`),
    ...new Set(draft.actions.flatMap((action) => whyNone(action, askedIn(draft)) ?? [])),
    draft.actions.some((action) => action.enabled && lacksProject(action)) &&
      'Responses make no task yet: its project is missing. Choose one in Logic & actions, then publish.',
    isBehind && 'The public form still works as it was last published. Publish to change it.',
  ].filter((line) => line !== false);
}
