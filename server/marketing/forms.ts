import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { publicFormSubmitSchema, SignupForm, saveFormSchema } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { ownAddress } from '../core/ownAddress';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { audiences, findAudience } from './people';
import { signUp } from './subscribers';

const forms = (org: Org) => org.records<SignupForm>('signup-form');

const findForm = (org: Org, id: string) => forms(org).need(id, 'This form no longer exists.');

const viewSignupForm = (org: Org, form: SignupForm): SignupForm => ({
  ...form,
  endpoint: `${ownAddress(org)}/api/v1/marketing/public/${org.id}/forms/${form.id}`,
});

export const listForms = (org: Org) =>
  forms(org)
    .all()
    .map((form) => viewSignupForm(org, form));

export function saveForm(org: Org, form: output<typeof saveFormSchema>): SignupForm {
  const before = form.id ? findForm(org, form.id) : undefined;
  const { id: _, ...input } = onNewest(before ?? {}, form);
  findAudience(org, input.audienceId);
  return viewSignupForm(org, forms(org).put({ ...input, id: before?.id ?? randomUUID() }));
}

export function deleteForm(org: Org, id: string, step: object) {
  checkSeen(findForm(org, id), step);
  forms(org).remove(id);
}

/** Takes a public form that somebody outside has filled in. */
export function submitForm(org: Org, id: string, { email, firstName }: output<typeof publicFormSubmitSchema>) {
  const { name, audienceId, consentText } = findForm(org, id);
  if (!audiences(org).find(audienceId)) refuse(409, 'This form takes nobody at the moment.');
  signUp(org, { audienceId, email, firstName, consentText, source: `Form “${name}”` });
}
