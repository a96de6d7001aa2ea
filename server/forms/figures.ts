import {
  choiceType,
  type FormActionKind,
  type FormExport,
  type FormResponse,
  type FormStats,
  type FormsOverview,
  fieldsOf,
  optionsOf,
  safeFilename,
} from '@/shared';
import { csvText, toCsv } from '@/shared/basics/csv';
import { WEEK } from '@/shared/basics/durations';
import { byId } from '@/shared/basics/lists';

import { fromNow } from '../core/clock';
import type { Org } from '../core/store';
import { Written } from '../core/written';
import { type Answers, answerTo, asText } from './answers';
import { ANSWERED, askedBy, findForm, forms, responses, retire, type StoredForm, type StoredResponse } from './records';

/** The share of those who finished among those who began, in per cent. */
const completionOf = (finished: number, drafts: number) =>
  finished + drafts > 0 ? Math.round((100 * finished) / (finished + drafts)) : null;

type Outcome = Record<FormActionKind | 'spam', number>;

/** What responses have made, and what was kept off. */
function outcomeOf(org: Org, which: Partial<StoredResponse>, blocked: number): Outcome {
  const spam = blocked + responses(org).count({ ...which, status: 'spam' });
  const outcome = { crm_lead: 0, support_ticket: 0, work_task: 0, spam };
  for (const { actions } of responses(org).where({ ...which, status: 'submitted' }))
    for (const { kind, status } of actions) if (status === 'created') outcome[kind]++;
  return outcome;
}

/** What deleted forms had made and kept off by then. The records are still there, and count. */
const goneForms = (org: Org) => org.records<Outcome & { id: string }>('deleted-form');

export const keepOutcome = (org: Org, { id, blocked }: StoredForm) =>
  void goneForms(org).put({ id, ...outcomeOf(org, { formId: id }, blocked) });

export function overview(org: Org): FormsOverview {
  const all = responses(org);
  const weekAgo = fromNow(-WEEK).toISOString();
  const outcomes = [outcomeOf(org, {}, forms(org).sum('blocked')), ...goneForms(org).all()];
  const total = (kind: keyof Outcome) => outcomes.reduce((sum, outcome) => sum + outcome[kind], 0);
  const created = {
    crm_lead: total('crm_lead'),
    support_ticket: total('support_ticket'),
    work_task: total('work_task'),
  };
  return {
    forms: forms(org).count({}),
    submitted7d: all.count(ANSWERED, { by: 'submittedAt', from: weekAgo }),
    completion: completionOf(all.count(ANSWERED), all.count({ status: 'draft', test: false })),
    recordsCreated: created.crm_lead + created.support_ticket + created.work_task,
    created,
    spamBlocked: total('spam'),
  };
}

const LATEST = { by: 'submittedAt', descending: true } as const;

/** Responses under the names of their forms, the latest first. */
function writeResponses(org: Org, asked: StoredForm[], which: Partial<StoredResponse>) {
  const formOf = byId(asked);
  const view = ({ token, pageReached, ...response }: StoredResponse): FormResponse => ({
    ...response,
    formName: formOf.get(response.formId)?.name ?? '',
  });
  return new Written('[', responses(org).written(which, LATEST, (some) => some.map(view)).items, ']');
}

export const listResponses = (org: Org, formId: string) => writeResponses(org, [findForm(org, formId)], { formId });
export const listEveryResponse = (org: Org) => writeResponses(org, forms(org).all(), {});

/** How often each answer was chosen. Those that are no longer on offer still count. */
function countChoices(form: StoredForm, answers: Answers[]): FormStats['choices'] {
  const isChoice = ({ type }: { type: Parameters<typeof choiceType>[0] }) => choiceType(type) || type === 'yesno';
  return fieldsOf(askedBy(form))
    .filter(isChoice)
    .map((field) => {
      const counts = new Map(optionsOf(field).map((value) => [value, 0]));
      for (const value of answers.flatMap((given) => answerTo(given, field.id) ?? []))
        if (value) counts.set(value, (counts.get(value) ?? 0) + 1);
      const options = [...counts].map(([value, count]) => ({ value, count }));
      return { fieldId: field.id, label: field.label, options };
    });
}

export function stats(org: Org, id: string): FormStats {
  const form = findForm(org, id);
  const finished = responses(org).where({ formId: id, ...ANSWERED });
  const drafts = responses(org).where({ formId: id, status: 'draft', test: false });
  const stoppedOn = (page: number) => drafts.filter(({ pageReached }) => pageReached === page).length;
  return {
    submitted: finished.length,
    completion: completionOf(finished.length, drafts.length),
    drafts: drafts.length,
    spam: responses(org).count({ formId: id, status: 'spam' }),
    choices: countChoices(
      form,
      finished.map(({ answers }) => answers),
    ),
    dropOff: askedBy(form)
      .pages.map(({ title }, index) => ({ page: index + 1, title, drafts: stoppedOn(index + 1) }))
      .filter((page) => page.drafts > 0),
  };
}

/** The finished responses as a table, with the answers to questions that are no longer asked. */
export function exportResponses(org: Org, id: string): FormExport {
  const form = findForm(org, id);
  const fields = [...fieldsOf(askedBy(form)), ...retire({ ...form, draft: askedBy(form) })];
  const rows = responses(org)
    .where({ formId: id, status: 'submitted' }, LATEST)
    .map(({ submittedAt, test, answers }) => [
      submittedAt,
      test ? 'Yes' : '',
      ...fields.map((field) => csvText(asText(answerTo(answers, field.id)))),
    ]);
  const head = ['Submitted', 'Test', ...fields.map(({ label }) => csvText(label))];
  return { filename: safeFilename(`${form.name} responses`, 'csv'), csv: toCsv([head, ...rows]) };
}
