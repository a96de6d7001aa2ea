/*
 * Shows a form to people outside and takes their answers, one page per request. A GET begins with
 * a new token; after that the browser carries the token, page, earlier answers and asked questions
 * in the posted `place` field. `placeFrom` checks that field and merges in the new answers, then
 * the POST handler steps back, shows the page again or hands over to `goOn`. `goOn` looks for
 * faults, counts new senders, stores through `submit` and leads to the next page or the thank-you
 * page.
 */
import { z } from 'zod';

import { formSubmitSchema } from '@/shared';
import { ids, plainForm, text } from '@/shared/fields.rules';

import { isSwitchedOff } from '../core/access';
import type { VisitorDoors } from '../core/doors';
import { html, Page, Redirect } from '../core/page';
import { rateLimit } from '../core/rateLimit';
import { Refusal, refuse } from '../core/refusals';
import { accept } from '../core/rules';
import type { Org, Store } from '../core/store';
import { digest, newToken } from '../core/tokens';
import { findFault } from './answers';
import { type FormProgress, shownOn, showPage } from './formPage';
import { formAt } from './forms';
import { lookOf } from './pageLook';
import { readAnswers } from './questions';
import { askedBy, forms, publicNameOf, type StoredForm } from './records';
import { begun, checkRoom, submit } from './submissions';

function needForm(store: Store, slug: string): { org: Org; form: StoredForm } {
  // An unknown address and a form whose record is gone give the same 404.
  const { org, id } = formAt(store, slug) ?? refuse(404, 'There is no form at this address.');
  return { org, form: forms(org).need(id, 'There is no form at this address.') };
}

/**
 * `refuse` does not return, so this can stand where a value is expected, as after `??`.
 */
const isClosed = () => refuse(403, 'This form takes no responses at the moment.');

function openForm(store: Store, slug: string) {
  const { org, form } = needForm(store, slug);
  // A form opens only if it is live and the organisation has not switched forms off.
  return form.status === 'live' && !isSwitchedOff(org, 'forms') ? { org, form } : isClosed();
}

/**
 * The page must be at least 1 because `placeFrom` reads `pages[page - 1]`.
 */
const placeSchema = z.object({
  token: text(1, 80),
  page: z.int().min(1),
  answers: formSubmitSchema.shape.answers,
  asked: ids(0, 500),
});

/** Where somebody was when they sent the page, with what they have answered on it. */
function placeFrom(form: StoredForm, sent: Record<string, string>): FormProgress {
  const { pages } = askedBy(form);
  const before = accept(placeSchema, parse(sent.place));
  // The form may have lost pages since this one was shown: page 5 of a form that now has 3 becomes
  // page 3.
  const page = Math.min(before.page, pages.length);
  // Only questions that the person was really shown are read. `readAnswers` gives a blank for an
  // input that was not sent, so a question added since would otherwise count as answered with
  // nothing.
  const fields = (pages[page - 1]?.fields ?? []).filter(({ id }) => before.asked.includes(id));
  const answers = accept(formSubmitSchema.shape.answers, readAnswers(fields, sent));
  // Answers from this page replace earlier ones to the same questions; those from other pages
  // stay.
  return { ...before, page, answers: { ...before.answers, ...answers }, consent: sent.consent !== undefined };
}

/**
 * The result is unchecked; `placeFrom` passes it through `placeSchema` before using it.
 */
function parse(text = '') {
  try {
    return JSON.parse(text);
  } catch {
    return refuse(400, 'This page is incomplete. Open the form again.');
  }
}

/** Goes on from a page, or says what is still missing. */
function goOn(
  org: Org,
  form: StoredForm,
  place: FormProgress,
  honeypot: string,
  countSender: () => void,
): Page | Redirect {
  const schema = askedBy(form);
  const { token: clientToken, page, answers, consent } = place;
  const isLast = page === schema.pages.length;
  // A middle page is checked alone, the last one with the whole form, so the fault can lie on an
  // earlier page and the person is taken there. With the honeypot filled in, this check is left
  // out.
  const fault = honeypot ? undefined : findFault(schema, answers, isLast ? {} : { onlyPage: page });
  if (fault) return showPage(form, { ...place, page: fault.page }, fault.message);
  // Somebody is counted while no response exists for the token, so later pages of a stored
  // response do not use up the limit.
  if (!begun(org, form, clientToken)) countSender();

  const finish = isLast || honeypot !== '';
  // Sending page 1 of 3 stores 2 as the page reached; the last page stores its own number.
  const pageReached = finish ? page : page + 1;
  submit(org, form, { answers, consent, honeypot, clientToken, pageReached, finish }, { test: false });
  return finish ? new Redirect(`/f/${form.slug}/sent`) : showPage(form, { ...place, page: page + 1 });
}

/** The form as people outside see it, a page at a time. */
export function formPages(open: VisitorDoors) {
  // One limiter serves all forms; the key given to `count` keeps them apart.
  const senders = rateLimit({ most: 30, minutes: 10 });

  open.get('/f/:slug', ({ store, params }) => {
    const { org, form } = openForm(store, params.slug);
    // A former address still finds the form, and this leads on to the present one.
    if (form.slug !== params.slug) return new Redirect(`/f/${form.slug}`);
    checkRoom(org, form);
    return showPage(form, { token: newToken(), page: 1, answers: {}, asked: [], consent: false });
  });

  open.post('/f/:slug', plainForm, ({ store, params, body, ip }) => {
    const { org, form } = openForm(store, params.slug);
    const place = placeFrom(form, body);
    // Going back neither checks nor stores anything. The answers travel along in the place, and
    // page 1 stays page 1.
    if (body.go === 'back') return showPage(form, { ...place, page: Math.max(1, place.page - 1) });
    // A question added while somebody was typing is shown first, before its absence can count as a
    // fault.
    const isNew = shownOn(form, place).some(({ id }) => !place.asked.includes(id));
    if (isNew) return showPage(form, place, 'There is another question on this page now.');
    try {
      return goOn(org, form, place, body.more ?? '', () => senders.count(digest(`${form.id} ${ip}`)));
    } catch (failure) {
      // What people have typed stays on the page that says why it was not taken.
      if (!(failure instanceof Refusal)) throw failure;
      // Status 429 means too many came from one place, which the form keeps count of.
      if (failure.status === 429) forms(org).put({ ...form, blocked: form.blocked + 1 });
      return showPage(form, place, failure.message);
    }
  });

  open.get('/f/:slug/sent', ({ store, params }) => {
    // The form may have closed since the answers were taken.
    const { form } = needForm(store, params.slug);
    // `needForm` does not ask whether the form is live, so a closed one still says thank you. One
    // that was never published has no such page.
    const { settings, theme } = form.published ?? isClosed();
    return new Page(
      publicNameOf(form),
      html`${lookOf(theme)}<h1>Thank you</h1><p class="typed">${settings.confirmation}</p>`,
    );
  });
}
