/*
 * Holds the ready-made forms that a new form can start from. `template` and `action` fill in what
 * the entries leave out, and each schema passes the shared form rules once, when the module loads.
 * `listTemplates` gives the short descriptions to choose from, while `templateSchema` gives the
 * schema itself, the blank one if no id is asked for.
 */
import type { input } from 'zod';

import { type FormAction, type FormSchema, type FormTemplate, formSchemaSchema } from '@/shared';

import { refuse } from '../core/refusals';
import { accept } from '../core/rules';
import { creates } from './records';
import { plainTheme } from './themes';

type Template = { id: string; name: string; blurb: string; schema: FormSchema };

/**
 * Fills every field that an action must have, so that an entry names only what differs. The id is
 * the same each time, which works while a template has at most one action; a second one needs its
 * own id.
 */
const action = (about: Pick<FormAction, 'kind'> & Partial<FormAction>): FormAction => ({
  id: 'a-first',
  enabled: true,
  projectId: null,
  nameFieldId: null,
  emailFieldId: null,
  titleFieldId: null,
  bodyFieldId: null,
  ...about,
});

/**
 * Uses the input type of the schema, so entries may leave out what the rules fill in, such as
 * `required` on a question.
 */
type Content = Pick<input<typeof formSchemaSchema>, 'pages' | 'actions'>;

/**
 * The theme and settings come first and the entry's pages and actions are added to them. An entry
 * that breaks the rules fails here at load, not when somebody picks it.
 */
const template = ({ id, name, blurb, ...content }: Omit<Template, 'schema'> & Content): Template => ({
  id,
  name,
  blurb,
  schema: accept(formSchemaSchema, { theme: plainTheme, settings: {}, ...content }),
});

/**
 * `as const` keeps the type as the literal 'short', which the schema's input type can accept where
 * a plain string would not do.
 */
const NAME = { id: 'name', type: 'short', label: 'Your name', required: true } as const;
const EMAIL = { id: 'email', type: 'email', label: 'E-mail', required: true } as const;

/**
 * Taking the ids from the questions keeps the action pointing at them if an id changes. A template
 * that uses this must ask both.
 */
const PERSON = { nameFieldId: NAME.id, emailFieldId: EMAIL.id };

/**
 * The order here is the order in which people see them. The field ids in an action have to match
 * questions of the same template: 'enquiry' takes its title from 'company' and its body from
 * 'interest'.
 */
const TEMPLATES: Template[] = [
  template({
    id: 'blank',
    name: 'Blank',
    blurb: 'One empty page. Add the questions yourself.',
    pages: [{ id: 'p-first', title: 'Page 1', fields: [] }],
  }),
  template({
    id: 'enquiry',
    name: 'Sales enquiry',
    blurb: 'Who is interested, in what, and how to reach them.',
    pages: [
      {
        id: 'p-first',
        title: 'What are you looking for?',
        fields: [
          { id: 'interest', type: 'long', label: 'Tell us what you need', required: true },
          { id: 'company', type: 'short', label: 'Company' },
        ],
      },
      {
        id: 'p-person',
        title: 'How do we reach you?',
        fields: [NAME, EMAIL, { id: 'phone', type: 'phone', label: 'Phone' }],
      },
    ],
    actions: [action({ kind: 'crm_lead', ...PERSON, titleFieldId: 'company', bodyFieldId: 'interest' })],
  }),
  template({
    id: 'help',
    name: 'Help request',
    blurb: 'A question or a fault, straight into the help desk.',
    pages: [
      {
        id: 'p-first',
        title: 'How can we help?',
        fields: [
          NAME,
          EMAIL,
          { id: 'subject', type: 'short', label: 'What is it about?', required: true },
          { id: 'details', type: 'long', label: 'What happened?' },
        ],
      },
    ],
    actions: [action({ kind: 'support_ticket', ...PERSON, titleFieldId: 'subject', bodyFieldId: 'details' })],
  }),
  template({
    id: 'task',
    name: 'Work request',
    blurb: 'Colleagues ask for something, and it stands on the board of a project that you choose.',
    pages: [
      {
        id: 'p-first',
        title: 'What needs doing?',
        fields: [
          { id: 'task', type: 'short', label: 'In a few words', required: true },
          { id: 'details', type: 'long', label: 'Details' },
          { ...NAME, required: false },
        ],
      },
    ],
    actions: [action({ kind: 'work_task', nameFieldId: NAME.id, titleFieldId: 'task', bodyFieldId: 'details' })],
  }),
];

/**
 * All enabled actions are named, even one that still lacks its project, unlike in `summarize`,
 * which leaves those out. 'blank' has none and says 'Responses only'.
 */
export const listTemplates = (): FormTemplate[] =>
  TEMPLATES.map(({ id, name, blurb, schema }) => ({ id, name, blurb, creates: creates(schema.actions) }));

/** A form begins with a copy of this. */
export const templateSchema = (id?: string): FormSchema =>
  TEMPLATES.find((one) => one.id === (id || 'blank'))?.schema ?? refuse(404, 'This template no longer exists.');
