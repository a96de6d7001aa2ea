/*
 * Creates three forms in different states: one answered and closed, one published twice with
 * answers in between, and one left as a draft. Each is written as a draft first and published by a
 * separate call. Answers take the same path as real ones, through formSubmitSchema and submit,
 * under a clock set back by hours.
 */
import { type FormAction, type FormSchema, formSubmitSchema } from '@/shared';

import { at } from '../core/clock';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { closeForm, createForm, publishForm, updateForm } from '../forms/forms';
import { findForm } from '../forms/records';
import { submit } from '../forms/submissions';
import { THEMES } from '../forms/themes';
import { hoursAgo } from './ago';
import { EVENING, SURVEY, VISIT, VISITORS, type Visitor } from './visitors';

const MAPPED = { nameFieldId: 'name', emailFieldId: 'email', titleFieldId: 'company', bodyFieldId: 'words' };
/**
 * Both actions read the same fields, but the task has no title field. Its null has to follow the
 * spread, or MAPPED would put the company back.
 */
const ACTIONS: FormAction[] = [
  { id: 'a-lead', kind: 'crm_lead', enabled: true, projectId: null, ...MAPPED },
  { id: 'a-task', kind: 'work_task', enabled: true, projectId: null, ...MAPPED, titleFieldId: null },
];

type Content = Pick<FormSchema, 'pages'> & Partial<FormSchema> & { name: string; description: string; look: string };

/** A form as its maker has written it down. */
function writeForm(store: Store, org: Org, { name, description, look, ...content }: Content) {
  const { id, draft } = createForm(store, org, { name });
  // A look that matches no preset keeps the theme of the new draft.
  const theme = THEMES.find((preset) => preset.id === look)?.theme ?? draft.theme;
  const settings = { ...draft.settings, description };
  updateForm(store, org, id, { draft: { ...draft, ...content, theme, settings } });
  return id;
}

function answer(org: Org, formId: string, { ago, lamps, stopped, isMachine, isTest, ...said }: Visitor) {
  // When lamps is missing, neither lamps nor trade is answered. Otherwise trade follows from
  // whether a company was given.
  const answers = { ...(lamps && { lamps, trade: said.company ? 'Yes' : 'No' }), ...said };
  // A machine is played by filling in the honeypot, and a visitor who stopped by leaving finish
  // false.
  const input = { answers, honeypot: isMachine ? 'Yes' : '', pageReached: 2, finish: !stopped };
  const form = findForm(org, formId);
  at(hoursAgo(ago), () => submit(org, form, accept(formSubmitSchema, input), { test: Boolean(isTest) }));
}

/** What Wickford asks people, and what has come of their answers. */
export function fillForms(store: Store, org: Org) {
  const evening = at(hoursAgo(700), () => writeForm(store, org, EVENING));
  publishForm(org, evening, {});
  for (const name of ['Owen Price', 'Greta Holm', 'Kofi Mensah']) answer(org, evening, { ago: 600, name });
  closeForm(org, evening);

  const visit = at(hoursAgo(300), () => writeForm(store, org, VISIT));
  publishForm(org, visit, {});
  for (const visitor of VISITORS.early) answer(org, visit, visitor);
  // Starts from the stored draft, so that only the actions change. The second publishing comes
  // before the late visitors, so the early answers were given while the published form did not
  // have these actions.
  updateForm(store, org, visit, { draft: { ...findForm(org, visit).draft, actions: ACTIONS } });
  publishForm(org, visit, {});
  for (const visitor of VISITORS.late) answer(org, visit, visitor);

  at(hoursAgo(20), () => writeForm(store, org, SURVEY));
}
