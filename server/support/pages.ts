/*
 * Shows a survey to whoever opens its address and takes the answer. The token in the path finds
 * the survey for both routes. After an answer is stored, the redirect leads back to the first
 * route, which then finds a score and shows the thanks instead of the form.
 */
import { submitCsatSchema } from '@/shared';
import { plainForm } from '@/shared/fields.rules';

import type { VisitorDoors } from '../core/doors';
import { html, Page, Redirect } from '../core/page';
import { accept } from '../core/rules';
import { answerSurvey, findSurvey } from './surveys';

/**
 * Scores fall with the index: "Very good" at 0 gives 5, "Very poor" at 4 gives 1.
 */
const SCORES = ['Very good', 'Good', 'Fair', 'Poor', 'Very poor'].map((word, index) => [5 - index, word] as const);

const choice = ([score, word]: (typeof SCORES)[number]) => html`<label style="display: block; padding: .5rem 0">
  <input type="radio" name="score" value="${score}" required> ${word}</label>`;

/** The survey that people get with a reply. Each can be answered once. */
export function surveyPages(open: VisitorDoors) {
  open.get('/survey/:token', ({ store, params }) => {
    const { survey, ticket } = findSurvey(store, params.token);
    // The lowest choice on the form is 1, so even the worst answer counts as given here.
    if (survey.score)
      return new Page(
        'Thank you',
        html`<h1>Thank you</h1><p>Your answer has reached us. It counts once, so this page is closed now.</p>`,
      );
    return new Page(
      'How did we do?',
      html`<h1>How did we do?</h1>
        <p class="muted">${ticket.key} · ${ticket.subject}</p>
        <form method="post" action="?sent" class="card">
          <fieldset style="margin: 0; padding: 0; border: 0">
            <legend><b>How was our help?</b></legend>${SCORES.map(choice)}
          </fieldset>
          <label><b>Anything else?</b><br>
            <textarea name="comment" rows="4" maxlength="2000"
              style="box-sizing: border-box; width: 100%; margin: .5rem 0 1rem; font: inherit"></textarea></label>
          <button class="button">Send</button>
        </form>`,
    );
  });
  open.post('/survey/:token', plainForm, ({ store, params, body }) => {
    // A form sends text, so "4" becomes 4 before the schema sees it. The params are spread after
    // the body, so the token of the address replaces a form field of that name.
    answerSurvey(store, accept(submitCsatSchema, { ...body, ...params, score: Number(body.score) }));
    return new Redirect(`/survey/${params.token}`);
  });
}
