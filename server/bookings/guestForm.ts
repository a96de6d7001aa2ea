import {
  type BookingQuestion,
  type BookingService,
  type BookingSlot,
  costOf,
  PAY_METHOD_OPTIONS,
  priceOf,
} from '@/shared';
import { fingerprint } from '@/shared/basics/fingerprint';

import { html, type Markup } from '../core/page';
import { newToken } from '../core/tokens';

const INPUT =
  'box-sizing: border-box; width: 100%; margin: .25rem 0 1rem; padding: .6rem; border: 1px solid #8792b8; border-radius: .6rem; font: inherit';

/** What a guest has typed, under the names of the fields. */
export type Typed = Record<string, string>;

/** A label that says, as those of forms do, what can't be left empty. */
const marked = (label: string, isNeeded: boolean) => label + (isNeeded ? ' *' : '');

const field = (typed: Typed, label: string, name: string, type = 'text', isNeeded = true) =>
  html`<label>${marked(label, isNeeded)}<br><input name="${name}" type="${type}" value="${typed[name]}" maxlength="120"
    style="${INPUT}" ${isNeeded ? 'required' : ''}></label>`;

const question = (typed: Typed, { key, label, required, options }: BookingQuestion) =>
  html`<label>${marked(label, required)}<br><input name="answer ${key}" value="${typed[`answer ${key}`]}" maxlength="500"
    placeholder="${options.join(', ')}" style="${INPUT}" ${required ? 'required' : ''}></label>`;

const payMethod = ({ id, label }: (typeof PAY_METHOD_OPTIONS)[number], chosen: string = 'upi') =>
  html`<label style="margin-right: 1rem">
  <input type="radio" name="payMethod" value="${id}" ${id === chosen ? 'checked' : ''}> ${label}</label>`;

const deposit = (service: BookingService, { payMethod: chosen }: Typed) =>
  html`<p>${priceOf(service)}. It is recorded, and nothing is charged now.</p>
  <p role="radiogroup" aria-label="Payment">${PAY_METHOD_OPTIONS.map((method) => payMethod(method, chosen))}</p>`;

/**
 * A fingerprint of what a guest agrees to beside the time. The text itself would not do, since forms change its line
 * breaks.
 */
export const termsOf = (service: BookingService) =>
  fingerprint([service.durationMin, costOf(service), service.cancelPolicy]);

/** What a guest is asked after choosing a time. The field that people do not see is a honeypot for spam. */
export const detailsForm = (service: BookingService, time: Markup, slug: string, typed: Typed = {}) =>
  html`<form method="post" action="/book/${slug}" class="card">
    <input type="hidden" name="token" value="${newToken()}">
    <input type="hidden" name="serviceId" value="${service.id}">
    <input type="hidden" name="terms" value="${termsOf(service)}">${time}
    ${field(typed, 'Name', 'guestName')}${field(typed, 'Email', 'guestEmail', 'email')}
    ${field(typed, 'Phone', 'guestPhone', 'tel', false)}
    <input name="companyWebsite" tabindex="-1" autocomplete="off" aria-hidden="true"
      style="position: absolute; width: 1px; height: 1px; opacity: 0">
    ${service.questions.map((one) => question(typed, one))}
    ${service.depositCents > 0 ? deposit(service, typed) : ''}
    <p class="muted typed">${service.cancelPolicy}</p>
    <button class="button">Book</button>
  </form>`;

export type Time = Pick<BookingSlot, 'startAt' | 'staffId'>;
const written = ({ startAt, staffId }: Time) => `${startAt} ${staffId}`;

export const thisTime = (time: Time) => html`<input type="hidden" name="time" value="${written(time)}">`;

/** One of several times. The one that the guest had chosen stays so while it is free. */
export const someTime = <Slot extends Time>(times: Slot[], typed: Typed, nameOf: (time: Slot) => string) =>
  html`<label>Time<br><select name="time" style="${INPUT}" required><option value="">Choose…</option>${times.map(
    (time) =>
      html`<option value="${written(time)}" ${written(time) === typed.time ? 'selected' : ''}>${nameOf(time)}</option>`,
  )}</select></label>`;

export function timeFrom({ time = '' }: Typed): Time {
  const [startAt = '', staffId = ''] = time.split(' ');
  return { startAt, staffId };
}

/** The fields of the form as the app would send them. */
export function bookingFrom(typed: Typed, timezone: string) {
  const answers = Object.entries(typed).filter(([name]) => name.startsWith('answer '));
  const intake = answers.map(([name, value]) => ({ key: name.slice(7), value }));
  return { ...typed, ...timeFrom(typed), timezone, intake };
}
