import {
  actionLabel,
  choiceType,
  FIELD_LABEL,
  type FormAction,
  type FormField,
  type FormFieldType,
  type FormPage,
  type FormRule,
} from '@/shared/forms';

import { nid } from './format';

export const newPage = (pages: FormPage[]): FormPage => ({
  id: nid('p'),
  title: `Page ${pages.length + 1}`,
  fields: [],
});

const FIRST_OPTIONS = ['Option 1'];

export const newField = (type: FormFieldType): FormField => ({
  id: nid('f'),
  type,
  label: FIELD_LABEL[type],
  required: false,
  help: '',
  options: choiceType(type) ? FIRST_OPTIONS : [],
});

/** What changes with the type of a question. It keeps its options only where they can be chosen. */
export function changeType({ options }: FormField, type: FormFieldType): Partial<FormField> {
  if (!choiceType(type)) return { type, options: [] };
  return { type, options: options.length > 0 ? options : FIRST_OPTIONS };
}

export const optionsFrom = (text: string) =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean);

/** A new rule: it shows the second question when the first one is answered with its first option. */
export const newRule = ([first, second = first]: FormField[]): FormRule => ({
  id: nid('r'),
  fieldId: first?.id ?? '',
  equals: first?.options[0] ?? 'Yes',
  showFieldId: second?.id ?? '',
});

/** A new action. One that makes a task begins switched off, since it needs a project first. */
export const newAction = (kind: FormAction['kind']): FormAction => ({
  id: nid('a'),
  kind,
  enabled: kind !== 'work_task',
  projectId: null,
  nameFieldId: null,
  emailFieldId: null,
  titleFieldId: null,
  bodyFieldId: null,
});

/** What an action takes from the answers. */
export const ROLES = [
  ['Name', 'nameFieldId'],
  ['Email', 'emailFieldId'],
  ['Title', 'titleFieldId'],
  ['Body', 'bodyFieldId'],
] as const;

/** The fields that a question's answer becomes: "CRM lead · email, Help Desk ticket · body". */
export const mappingFor = (actions: FormAction[], fieldId: string) =>
  actions
    .flatMap((action) => {
      const role = ROLES.find(([, mapped]) => action[mapped] === fieldId)?.[0];
      return role ? `${actionLabel(action.kind)} · ${role.toLowerCase()}` : [];
    })
    .join(', ');
