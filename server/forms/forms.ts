import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  addressOf,
  type createFormSchema,
  type FormRecord,
  type FormSummary,
  freeAddress,
  type updateFormSchema,
} from '@/shared';

import { isTaken, reserveAddress } from '../core/addresses';
import { now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { keepOutcome } from './figures';
import { findForm, forms, responses, retire, type StoredForm, summarize, viewForm } from './records';
import { templateSchema } from './templates';

const ADDRESS = 'form';

export const formAt = (store: Store, slug: string) => store.published(ADDRESS, slug);

const keepForm = (org: Org, form: StoredForm) => viewForm(org, forms(org).put(form, `${form.name} ${form.slug}`));

/** A free address for a form. Addresses are one for the whole server, so another organisation may have this one. */
const freeSlug = (store: Store, org: Org, name: string) =>
  freeAddress(addressOf(name, 50) || 'form', (slug) => isTaken(store, org, ADDRESS, slug));

export function createForm(store: Store, org: Org, { name, templateId }: output<typeof createFormSchema>): FormRecord {
  const id = randomUUID();
  const draft = templateSchema(templateId);
  const slug = freeSlug(store, org, name);
  org.publish(ADDRESS, slug, id);
  return keepForm(org, {
    id,
    name,
    slug,
    status: 'draft',
    version: 1,
    draft,
    published: null,
    publicName: null,
    createdAt: now().toISOString(),
    slugs: [slug],
    retired: [],
    blocked: 0,
  });
}

/** Gives a form another address. The links that people have stay good; an address that nobody has seen is free again. */
function moveTo(store: Store, org: Org, form: StoredForm, slug: string) {
  if (isTaken(store, org, ADDRESS, slug, form.id))
    refuse(409, `The public slug “${slug}” is taken. Choose another one.`);
  org.publish(ADDRESS, slug, form.id);
  if (form.published) return { slug, slugs: [...new Set([...form.slugs, slug])] };
  if (slug !== form.slug) reserveAddress(org, ADDRESS, form.slug);
  return { slug, slugs: [slug] };
}

export function updateForm(store: Store, org: Org, id: string, input: output<typeof updateFormSchema>): FormRecord {
  const form = findForm(org, id);
  const { name = form.name, draft = form.draft, slug = form.slug } = onNewest(form, input);
  return keepForm(org, { ...form, name, draft, ...moveTo(store, org, form, slug) });
}

/** Publishes a form under the next number. The first is that of the draft. */
export function publishForm(org: Org, id: string, step: object): FormRecord {
  const form = findForm(org, id);
  checkSeen({ name: form.name, status: form.status, draft: form.draft }, step);
  const version = form.published ? form.version + 1 : form.version;
  const published = { published: form.draft, publicName: form.name, retired: retire(form) };
  return keepForm(org, { ...form, ...published, status: 'live', version });
}

export const closeForm = (org: Org, id: string): FormRecord =>
  keepForm(org, { ...findForm(org, id), status: 'closed' });

/** Takes a form away with its responses. What these have created stays. */
export function removeForm(org: Org, id: string, step: object) {
  const form = findForm(org, id);
  const { name, status, draft, slugs } = form;
  checkSeen({ name, status, draft }, step);
  keepOutcome(org, form);
  for (const slug of slugs) reserveAddress(org, ADDRESS, slug);
  responses(org).removeWhere({ formId: id });
  forms(org).remove(id);
}

/** All forms, the newest first. */
export const listForms = (org: Org, words?: string): FormSummary[] =>
  forms(org)
    .where({}, { by: 'createdAt', descending: true, words })
    .map((form) => summarize(org, form));
