import {
  actionLabel,
  type FormField,
  type FormRecord,
  type FormResponse,
  type FormSchema,
  type FormSummary,
  fieldsOf,
} from '@/shared';
import { byId } from '@/shared/lists';

import type { Org } from '../core/store';

export type StoredForm = Omit<FormRecord, 'publicPath'> & {
  createdAt: string;
  /** The public addresses that it has had, so that old links lead on to the new one. */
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

/** What people answer. A form that was never published can still be tried. */
export const askedBy = ({ published, draft }: StoredForm) => published ?? draft;

/** The finished responses of people outside. */
export const ANSWERED = { status: 'submitted', test: false } as const;

const createdBy = ({ actions }: FormSchema) =>
  [...new Set(actions.filter(({ enabled }) => enabled).map(({ kind }) => actionLabel(kind)))].join(', ');

/** In words, what a response creates. */
export const creates = (schema: FormSchema) => createdBy(schema) || 'Responses only';

export const viewForm = ({ createdAt, slugs, retired, blocked, ...form }: StoredForm): FormRecord => ({
  ...form,
  publicPath: `/f/${form.slug}`,
});

export const summarize = (org: Org, { id: formId, name, status, slug, draft }: StoredForm): FormSummary => ({
  id: formId,
  name,
  status,
  responseCount: responses(org).count({ formId, ...ANSWERED }),
  creates: creates(draft),
  slug,
});

/** The questions of a published form that its draft has dropped since. */
export function retire({ retired, published, draft }: StoredForm): FormField[] {
  const kept = new Set(fieldsOf(draft).map(({ id }) => id));
  const before = byId([...retired, ...(published ? fieldsOf(published) : [])]);
  return [...before.values()].filter(({ id }) => !kept.has(id));
}
