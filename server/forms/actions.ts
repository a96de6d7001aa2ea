import {
  createCrmNoteSchema,
  createLeadSchema,
  createTicketSchema,
  createWorkItemSchema,
  type FormAction,
  type FormActionKind,
  type FormActionRun,
  type FormProject,
  fieldsOf,
} from '@/shared';
import { cut } from '@/shared/basics/cut';

import { isSwitchedOff, labelOf } from '../core/access';
import { answered } from '../core/answers';
import { Refusal, refuse } from '../core/refusals';
import { accept } from '../core/rules';
import type { Org } from '../core/store';
import { createNote } from '../crm/history';
import { createLead } from '../crm/leads';
import { projects } from '../projects/records';
import { createWorkItem } from '../projects/workItems';
import { createTicket } from '../support/tickets';
import { type Answers, answerTo, asText } from './answers';
import { askedBy, publicNameOf, type StoredForm } from './records';

/** What an action takes from a response. */
type Given = { formName: string; name: string; email: string; title: string; body: string; projectId: string | null };

export const activeProjects = (org: Org): FormProject[] =>
  projects(org)
    .where({ status: 'active' }, { by: 'name' })
    .map(({ id, key, name }) => ({ id, key, name }));

/** The longest texts that the records take. The response itself keeps every word. */
const LONGEST = { line: 200, note: 5000, task: 20_000, ticket: 50_000 };

/** Makes a lead. Its title is the company, after which its deal is called. */
function makeLead(org: Org, { formName, name, email, title, body }: Given) {
  const about = { contactName: name, contactEmail: email || null, company: title, source: cut(formName, 80) };
  const lead = createLead(org, null, accept(createLeadSchema, about));
  const note = { body: cut(body, LONGEST.note), leadId: lead.id };
  if (body) createNote(org, { fullName: formName, email: '' }, accept(createCrmNoteSchema, note));
  return name || email;
}

function makeTicket(org: Org, { formName, name, email, title, body }: Given) {
  if (!email) refuse(400, 'A ticket needs an e-mail address.');
  const description = cut(body, LONGEST.ticket);
  const about = { subject: title || formName, description, requesterEmail: email, requesterName: name };
  return createTicket(org, accept(createTicketSchema, about)).key;
}

/** Makes a task. Without a project, there is no board that it could stand on. */
function makeTask(org: Org, { formName, title, name, body, projectId }: Given) {
  if (!projectId) return null;
  if (projects(org).find(projectId)?.status !== 'active') refuse(409, 'The project of this task is no longer active.');
  const description = cut(body, LONGEST.task);
  const about = { projectId, title: title || [formName, name].filter(Boolean).join(' · '), description };
  return createWorkItem(org, null, accept(createWorkItemSchema, about)).key;
}

type Maker = {
  /** Gives what the new record is known by, or nothing where none is to be made. */
  make: (org: Org, given: Given) => string | null;
  /** The module in which people find the record. */
  module: string;
};
const MAKERS: Record<FormActionKind, Maker> = {
  crm_lead: { make: makeLead, module: 'crm' },
  support_ticket: { make: makeTicket, module: 'support' },
  work_task: { make: makeTask, module: 'projects' },
};

/** The switched-off module in which a record waits: what somebody has written is not lost, and who looks for it reads why. */
const hiddenBy = (org: Org, module: string) =>
  isSwitchedOff(org, module) ? `Nobody sees it while ${labelOf(module)} is switched off.` : '';

const line = (text: string) => cut(text.replace(/\s+/g, ' '), LONGEST.line).trim();

/** Every answer under its question. */
const inWords = (form: StoredForm, answers: Answers) =>
  fieldsOf(askedBy(form))
    .map(({ id, label }) => [label, asText(answerTo(answers, id))])
    .filter(([, text]) => text)
    .map(([label = '', text = '']) => answered(label, text))
    .join('\n');

function givenTo(action: FormAction, form: StoredForm, answers: Answers): Given {
  const said = (fieldId: string | null) => (fieldId ? asText(answerTo(answers, fieldId)) : '');
  return {
    formName: publicNameOf(form),
    name: line(said(action.nameFieldId)),
    email: said(action.emailFieldId),
    title: line(said(action.titleFieldId)),
    body: said(action.bodyFieldId) || inWords(form, answers),
    projectId: action.projectId,
  };
}

/** Why no record was made. What is no refusal is a mistake of ours, and its words are for us. */
function reasonOf(failure: unknown) {
  if (failure instanceof Refusal)
    return failure.details.issues?.map(({ message }) => message).join(', ') || failure.message;
  console.error(failure);
  return 'The server made a mistake.';
}

function run(org: Org, action: FormAction, form: StoredForm, answers: Answers): FormActionRun {
  const { kind } = action;
  const { make, module } = MAKERS[kind];
  try {
    const ref = make(org, givenTo(action, form, answers));
    if (ref === null) return { kind, status: 'skipped', ref: '', error: '' };
    return { kind, status: 'created', ref, error: hiddenBy(org, module) };
  } catch (failure) {
    return { kind, status: 'failed', ref: '', error: reasonOf(failure) };
  }
}

/** Makes what a stored response is to create, one after another. One that fails keeps no other from its turn. */
export const runActions = (org: Org, form: StoredForm, answers: Answers): FormActionRun[] =>
  askedBy(form)
    .actions.filter(({ enabled }) => enabled)
    .map((action) => run(org, action, form, answers));
