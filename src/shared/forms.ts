export const FORM_FIELD_TYPES = [
  'short',
  'long',
  'email',
  'phone',
  'number',
  'date',
  'single',
  'multi',
  'dropdown',
  'yesno',
] as const;
export type FormFieldType = (typeof FORM_FIELD_TYPES)[number];

export const FIELD_LABEL: Record<FormFieldType, string> = {
  short: 'Short text',
  long: 'Long text',
  email: 'Email',
  phone: 'Phone',
  number: 'Number',
  date: 'Date',
  single: 'Choice',
  multi: 'Multi choice',
  dropdown: 'Dropdown',
  yesno: 'Yes / No',
};

export const FORM_STATUSES = ['draft', 'live', 'closed'] as const;
export type FormStatus = (typeof FORM_STATUSES)[number];

/** What a response can create. */
export const FORM_ACTION_KINDS = ['crm_lead', 'support_ticket', 'work_task'] as const;
export type FormActionKind = (typeof FORM_ACTION_KINDS)[number];

const ACTION_LABELS: Record<string, string> = {
  crm_lead: 'CRM lead',
  support_ticket: 'Help Desk ticket',
  work_task: 'Work task',
};
export const actionLabel = (kind: string) => ACTION_LABELS[kind] ?? kind;

export const FORM_RESPONSE_STATUSES = ['submitted', 'draft', 'spam'] as const;
export type FormResponseStatus = (typeof FORM_RESPONSE_STATUSES)[number];

export const FORMS_LIMITS_NOTE =
  'Answers are stored on this form. People, Events, Bookings, E-Sign, a CAPTCHA service, Relay double opt-in, and a live Sheets range are not connected. A response can create a CRM lead, a Help Desk ticket, or one Work task. Spam uses a hidden field and a rate limit. Anonymous mode drops name, email, and phone answers before they are stored.';

export const FORMS_ACTION_NOTE =
  'A response is stored first. The record is created after that. If the record fails, the response stays and the action log shows the error.';

export type FormField = {
  /** The id under which answers are stored. */
  id: string;
  type: FormFieldType;
  label: string;
  required: boolean;
  help: string;
  /** The choices of the types that offer some. */
  options: string[];
};

/** Whether answers are chosen from a list that the form's maker writes. */
export const choiceType = (type: FormFieldType) => ['single', 'multi', 'dropdown'].includes(type);

/** What can be chosen as an answer, each once. */
export const optionsOf = ({ type, options }: Pick<FormField, 'type' | 'options'>) =>
  type === 'yesno' && options.length === 0 ? ['Yes', 'No'] : [...new Set(options)];

export type FormPage = { id: string; title: string; fields: FormField[] };

/** Shows one field when the answer to another equals a text. A field without a rule always shows. */
export type FormRule = { id: string; fieldId: string; equals: string; showFieldId: string };

export type FormTheme = {
  preset: string;
  accent: string;
  background: string;
  text: string;
  radius: number;
  font: string;
};

/** A text colour for a theme's accent: dark on a bright one, white on the others. */
export function onAccent(accent: string): string {
  const digits = accent.replace('#', '');
  if (digits.length < 6) return '#1a1200';
  const [r = 0, g = 0, b = 0] = [0, 2, 4].map((at) => {
    const pair = digits.slice(at, at + 2);
    return /^[\da-f]{2}$/i.test(pair) ? Number.parseInt(pair, 16) : Number.NaN;
  });
  return (299 * r + 587 * g + 114 * b) / 1000 > 150 ? '#1a1200' : '#ffffff';
}

export type FormSettings = {
  description: string;
  /** The text that people read after they have answered. */
  confirmation: string;
  requireConsent: boolean;
  consentLabel: string;
  /** Whether there is a honeypot, a hidden field that only machines fill in. */
  honeypot: boolean;
  anonymous: boolean;
  maxResponses: number | null;
};

/** What happens after a response is stored, and the fields that fill the new record. */
export type FormAction = {
  id: string;
  kind: FormActionKind;
  enabled: boolean;
  projectId: string | null;
  nameFieldId: string | null;
  emailFieldId: string | null;
  titleFieldId: string | null;
  bodyFieldId: string | null;
};

/** The questions of a form, and whether it is anonymous. */
export type Asked = Pick<FormSettings, 'anonymous'> & { fields: Pick<FormField, 'id'>[] };

/** Whether an action lacks a person: a lead and a ticket belong to one, of whom an anonymous form keeps nothing. */
export function lacksPerson({ kind, nameFieldId, emailFieldId }: FormAction, { anonymous, fields }: Asked) {
  if (kind === 'work_task') return false;
  const telling = kind === 'crm_lead' ? [nameFieldId, emailFieldId] : [emailFieldId];
  return anonymous || !fields.some(({ id }) => telling.includes(id)); // A question may have been removed since it was chosen.
}

/** Whether a task lacks the project on whose board it would stand. */
export const lacksProject = ({ kind, projectId }: FormAction) => kind === 'work_task' && !projectId;

/** All that a form asks, says and does. */
export type FormSchema = {
  pages: FormPage[];
  logic: FormRule[];
  theme: FormTheme;
  settings: FormSettings;
  actions: FormAction[];
};

export const fieldsOf = ({ pages }: Pick<FormSchema, 'pages'>) => pages.flatMap(({ fields }) => fields);

export const askedIn = ({ pages, settings: { anonymous } }: Pick<FormSchema, 'pages' | 'settings'>): Asked => ({
  anonymous,
  fields: fieldsOf({ pages }),
});

/** What looks like a question about a person and is none: what a company is called, or how many mails somebody gets. */
const ABOUT_THINGS =
  /\b(company|organi[sz]ation|business|product|project|team|event|file)(['’]s)? names?\b|\b(tele)?phone (models?|brands?|types?)\b|\bhow (many|much|often) .*/gi;
const ABOUT_PEOPLE =
  /\b((first|last|full|sur|nick|user)?names?\b|e[- \u2011]?mails?\b|(tele|cell)?phones?\b|tel\b|mail address|contact (details|info|information|person)\b|(mobile|cell|whatsapp|landline|contact)( (numbers?|no)\b|\W*(\(|$)))/i;

const asksForPerson = ({ type, label }: FormField) =>
  ['short', 'long', 'number'].includes(type) && ABOUT_PEOPLE.test(label.replace(ABOUT_THINGS, ''));

/** The questions whose answers tell who has given them. An anonymous form keeps none of these. */
export function personalFields({ pages, actions }: Pick<FormSchema, 'pages' | 'actions'>): FormField[] {
  const mapped = new Set(actions.flatMap(({ nameFieldId, emailFieldId }) => [nameFieldId, emailFieldId]));
  return fieldsOf({ pages }).filter(
    (field) => field.type === 'email' || field.type === 'phone' || mapped.has(field.id) || asksForPerson(field),
  );
}

export type FormRecord = {
  id: string;
  name: string;
  slug: string;
  status: FormStatus;
  version: number;
  /** The version that the builder changes. */
  draft: FormSchema;
  /** The version that respondents see, and under which name. */
  published: FormSchema | null;
  publicName: string | null;
  /** Whether it has all the responses that it takes. */
  isFull: boolean;
  publicPath: string;
};

export type FormSummary = {
  id: string;
  name: string;
  status: FormStatus;
  responseCount: number;
  /** What a response creates, in words. */
  creates: string;
  slug: string;
};

export type FormTemplate = { id: string; name: string; blurb: string; creates: string };

export type FormsOverview = {
  forms: number;
  submitted7d: number;
  /** The share of responses that were finished, in per cent. */
  completion: number | null;
  recordsCreated: number;
  /** How many records were created, by kind. */
  created: Record<FormActionKind, number>;
  spamBlocked: number;
};

export type FormActionRun = {
  kind: FormActionKind;
  status: 'created' | 'failed' | 'skipped';
  /** The key of the new record. */
  ref: string;
  /** Why there is no record, or why nobody sees it. */
  error: string;
};

export type FormResponse = {
  id: string;
  formId: string;
  formName: string;
  status: FormResponseStatus;
  /** Whether the response was sent from the preview. Those are left out of all counts. */
  test: boolean;
  submittedAt: string;
  answers: Record<string, string | string[]>;
  actions: FormActionRun[];
};

export type FormTestResult = { confirmation: string; status: FormResponseStatus; actions: FormActionRun[] };

export type FormStats = {
  submitted: number;
  completion: number | null;
  drafts: number;
  spam: number;
  choices: { fieldId: string; label: string; options: { value: string; count: number }[] }[];
  /** The pages, from 1, on which people stopped. */
  dropOff: { page: number; title: string; drafts: number }[];
};

export type FormExport = { filename: string; csv: string };

export type FormThemePreset = { id: string; label: string; theme: FormTheme };

/** A project that can take a form's tasks. */
export type FormProject = { id: string; key: string; name: string };
