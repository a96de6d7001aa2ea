import { type FormField, optionsOf } from '@/shared';

import { html, type Markup } from '../core/page';
import type { Answer, Answers } from './answers';

/** What the inputs of a question are called. Each box of a multiple choice has a name of its own, and says its text. */
const nameOf = ({ id }: FormField) => `answer:${id}`;
const boxOf = ({ id }: FormField, index: number) => `${index}:${id}`;
const isBoxOf = ({ id }: FormField, name: string) => /^\d+:/.test(name) && name.slice(name.indexOf(':') + 1) === id;

/** The label of a question. The help belongs to it, so that screen readers say it with the field. */
const wording = ({ label, required, help }: FormField) =>
  html`${label}${required ? ' *' : ''}${help ? html`<span class="help">${help}</span>` : ''}`;

const choices = (field: FormField, type: 'radio' | 'checkbox', answer: Answer) => html`<fieldset>
  <legend>${wording(field)}</legend>
  ${optionsOf(field).map(
    (option, index) => html`<label class="choice"><input type="${type}" value="${option}"
      name="${type === 'radio' ? nameOf(field) : boxOf(field, index)}"
      ${[answer].flat().includes(option) ? html`checked` : ''}><span>${option}</span></label>`,
  )}</fieldset>`;

const labelled = (field: FormField, input: Markup) =>
  html`<div class="question"><label for="${nameOf(field)}">${wording(field)}</label>${input}</div>`;

const line =
  (type: string, more = html``) =>
  (field: FormField, answer: Answer) =>
    labelled(
      field,
      html`<input id="${nameOf(field)}" name="${nameOf(field)}" type="${type}" value="${answer}" maxlength="8000" ${more}>`,
    );

const INPUTS: Record<FormField['type'], (field: FormField, answer: Answer) => Markup> = {
  short: line('text'),
  long: (field, answer) =>
    labelled(
      field,
      // A browser drops the first line break of a text area.
      html`<textarea id="${nameOf(field)}" name="${nameOf(field)}" rows="5" maxlength="8000">\n${answer}</textarea>`,
    ),
  email: line('email', html`autocomplete="email"`),
  phone: line('tel', html`autocomplete="tel"`),
  number: line('number', html`step="any"`),
  date: line('date'),
  single: (field, answer) => choices(field, 'radio', answer),
  yesno: (field, answer) => choices(field, 'radio', answer),
  multi: (field, answer) => choices(field, 'checkbox', answer),
  dropdown: (field, answer) =>
    labelled(
      field,
      html`<select id="${nameOf(field)}" name="${nameOf(field)}"><option value="">Choose…</option>
        ${optionsOf(field).map(
          // Without a value, a browser sends the text with single blanks.
          (option) => html`<option value="${option}" ${option === answer ? html`selected` : ''}>${option}</option>`,
        )}
      </select>`,
    ),
};

export const question = (field: FormField, answer: Answer) => INPUTS[field.type](field, answer);

/** What somebody has answered to these questions, in the words that they have read: the form may be another one by now. */
export const readAnswers = (fields: FormField[], sent: Record<string, string>): Answers =>
  Object.fromEntries(
    fields.map((field) => [
      field.id,
      field.type === 'multi'
        ? Object.entries(sent).flatMap(([name, text]) => (isBoxOf(field, name) ? text : []))
        : (sent[nameOf(field)] ?? ''),
    ]),
  );
