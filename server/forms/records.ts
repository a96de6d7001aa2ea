import {
  actionLabel,
  askedIn,
  type FormAction,
  type FormField,
  type FormRecord,
  type FormResponse,
  type FormSchema,
  type FormSummary,
  fieldsOf,
  lacksPerson,
  lacksProject,
} from '@/shared';
import { byId } from '@/shared/basics/lists';

import type { Org } from '../core/store';

export type StoredForm = Omit<FormRecord, 'publicPath' | 'isFull'> & {
  createdAt: string;
  /** The public addresses that the form has had, so that old links lead on to the new one. */
  slugs: string[];
  /** Questions that were asked once. Their answers are still there. */
  retired: FormField[];
  /** How many submissions were turned away because too many came from one place. */
  blocked: number;
};

export type StoredResponse = Omit<FormResponse, 'formName'> & {
  /** Ties the pages that one person sends to one response. */
  token: string;
  /** The last page that the person has seen, from 1. */
  pageReached: number;
};

export const forms = (org: Org) => org.records<StoredForm>('form');
export const responses = (org: Org) => org.records<StoredResponse>('form-response');

export const findForm = (org: Org, id: string) => forms(org).need(id, 'This form no longer exists.');

/** The version that people answer. A form that was never published can still be tried. */
export const askedBy = ({ published, draft }: StoredForm) => published ?? draft;
/** The name that people read above the form. */
export const publicNameOf = ({ publicName, name }: StoredForm) => publicName ?? name;

/** The finished responses of people outside. */
export const ANSWERED = { status: 'submitted', test: false } as const;

/** What a response creates, in words. */
export const creates = (actions: FormAction[]) =>
  [...new Set(actions.filter(({ enabled }) => enabled).map(({ kind }) => actionLabel(kind)))].join(', ') ||
  'Responses only';

/** The actions that have what their records need. */
const ableIn = (schema: FormSchema) =>
  schema.actions.filter((action) => !lacksPerson(action, askedIn(schema)) && !lacksProject(action));

/** Whether a form takes no more responses. */
export function isFull(org: Org, form: StoredForm) {
  const { maxResponses } = askedBy(form).settings;
  return maxResponses !== null && responses(org).count({ formId: form.id, ...ANSWERED }) >= maxResponses;
}

export function viewForm(org: Org, form: StoredForm): FormRecord {
  const { createdAt, slugs, retired, blocked, ...about } = form;
  return { ...about, publicPath: `/f/${form.slug}`, isFull: isFull(org, form) };
}

export const summarize = (org: Org, form: StoredForm): FormSummary => ({
  id: form.id,
  name: form.name,
  status: form.status,
  responseCount: responses(org).count({ formId: form.id, ...ANSWERED }),
  creates: creates(ableIn(askedBy(form))),
  slug: form.slug,
});

/** The questions of a published form that its draft has dropped since. */
export function retire({ retired, published, draft }: StoredForm): FormField[] {
  const kept = new Set(fieldsOf(draft).map(({ id }) => id));
  const before = byId([...retired, ...(published ? fieldsOf(published) : [])]);
  return [...before.values()].filter(({ id }) => !kept.has(id));
}
