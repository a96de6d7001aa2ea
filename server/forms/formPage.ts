import type { FormField } from '@/shared';

import { html, Page } from '../core/page';
import { type Answers, answerTo, shownFields } from './answers';
import { lookOf } from './pageLook';
import { question } from './questions';
import { askedBy, publicNameOf, type StoredForm } from './records';

/** Where somebody is in a form. The page carries it along, so that nothing is kept of people who only look. */
export type FormProgress = { token: string; page: number; answers: Answers; asked: string[]; consent: boolean };

export const shownOn = (form: StoredForm, { page, answers }: FormProgress): FormField[] => {
  const shown = shownFields(askedBy(form), answers);
  return askedBy(form).pages[page - 1]?.fields.filter((field) => shown.has(field)) ?? [];
};

const trap = html`<label class="more" aria-hidden="true">Leave this empty
  <input name="more" tabindex="-1" autocomplete="off"></label>`;

const consentBox = (label: string, isTicked: boolean) =>
  html`<label class="choice"><input type="checkbox" name="consent" ${isTicked ? html`checked` : ''}><span>${label}</span></label>`;

/**
 * A page of the form, with why it has come back. It is sent to another address than its own: without a network a browser
 * puts its error in the place of a page that is sent to itself, and what was typed there is gone.
 */
export function showPage(form: StoredForm, place: FormProgress, refusal = ''): Page {
  const { pages, settings, theme } = askedBy(form);
  const { page, answers, token } = place;
  const name = publicNameOf(form);
  const fields = shownOn(form, place);
  const isLast = page === pages.length;
  const carried = JSON.stringify({ token, page, answers, asked: fields.map(({ id }) => id) });
  return new Page(
    name,
    html`${lookOf(theme)}<h1>${name}</h1>
      ${settings.description ? html`<p class="typed">${settings.description}</p>` : ''}
      ${pages.length > 1 ? html`<p>Step ${page} of ${pages.length}<br><progress aria-hidden="true" value="${page}" max="${pages.length}"></progress></p>` : ''}
      <h2>${pages[page - 1]?.title}</h2>
      ${refusal ? html`<p role="alert" tabindex="-1" autofocus class="refusal">${refusal}</p>` : ''}
      <form method="post" action="?after=${page}">
        <input type="hidden" name="place" value="${carried}">
        ${fields.map((field) => question(field, answerTo(answers, field.id)))}
        ${isLast && settings.requireConsent ? consentBox(settings.consentLabel, place.consent) : ''}
        ${settings.honeypot ? trap : ''}
        <div class="row"><button class="button" name="go" value="on">${isLast ? 'Submit' : 'Next'}</button>
        ${page > 1 ? html`<button class="button quiet" name="go" value="back" formnovalidate>Back</button>` : ''}</div>
      </form>`,
  );
}
