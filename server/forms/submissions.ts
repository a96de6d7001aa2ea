import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { FormSettings, FormTestResult, formSubmitSchema } from '@/shared';

import { now } from '../core/clock';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { runActions } from './actions';
import { findFault, keptAnswers } from './answers';
import { askedBy, isFull, responses, type StoredForm, type StoredResponse } from './records';

type Submission = output<typeof formSubmitSchema>;

export function checkRoom(org: Org, form: StoredForm) {
  if (isFull(org, form)) refuse(409, 'This form has all the responses that it can take.');
}

/** The response that somebody has begun with this token. */
export const begun = (org: Org, { id: formId }: StoredForm, token = '') =>
  token ? responses(org).where({ formId, token })[0] : undefined;

/** Whether the honeypot has caught spam: whatever fills in the hidden field is no person. */
const isSpam = (settings: FormSettings, { honeypot }: Submission) => settings.honeypot && honeypot.trim() !== '';

function checkFinished(form: StoredForm, { answers, consent }: Submission) {
  const schema = askedBy(form);
  const fault = findFault(schema, answers);
  if (fault) refuse(400, fault.message);
  if (schema.settings.requireConsent && !consent) refuse(400, 'Please tick the box about your consent.');
}

/**
 * Takes what somebody has answered, a page at a time or the whole form. Answers that came with a token are kept once,
 * however often they are sent.
 */
export function submit(org: Org, form: StoredForm, input: Submission, { test }: { test: boolean }): FormTestResult {
  const schema = askedBy(form);
  const { confirmation } = schema.settings;
  const before = begun(org, form, input.clientToken);
  const spam = isSpam(schema.settings, input);
  if (input.finish && !spam) checkFinished(form, input);
  // The box about consent stands on the last page. Until it is ticked, only the page that somebody has reached is kept.
  const mayKeep = input.consent || !schema.settings.requireConsent;
  const answers = mayKeep ? keptAnswers(schema, input.answers) : {};
  if (before && before.status !== 'draft') {
    const isSame = before.status === 'spam' || JSON.stringify(before.answers) === JSON.stringify(answers);
    return isSame
      ? { confirmation, status: before.status, actions: before.actions }
      : refuse(409, 'These answers have been sent already. Open the form again to send others.');
  }
  if (!test && !spam) checkRoom(org, form);

  const response: StoredResponse = responses(org).put({
    id: before?.id ?? randomUUID(),
    formId: form.id,
    status: spam ? 'spam' : input.finish ? 'submitted' : 'draft',
    test,
    submittedAt: now().toISOString(),
    answers,
    actions: [],
    token: input.clientToken ?? '',
    pageReached: Math.max(before?.pageReached ?? 1, input.pageReached),
  });
  if (response.status !== 'submitted') return { confirmation, status: response.status, actions: [] };
  const { actions } = responses(org).put({ ...response, actions: runActions(org, form, answers) });
  return { confirmation, status: 'submitted', actions };
}
