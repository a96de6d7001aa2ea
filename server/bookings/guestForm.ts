import { type BookingQuestion, type BookingService, type BookingSlot, PAY_METHOD_OPTIONS, priceOf } from '@/shared';

import { html } from '../core/page';

const INPUT =
  'box-sizing: border-box; width: 100%; margin: .25rem 0 1rem; padding: .6rem; border: 1px solid #8792b8; border-radius: .6rem; font: inherit';

const field = (label: string, name: string, type = 'text', isNeeded = true) =>
  html`<label>${label}<br><input name="${name}" type="${type}" maxlength="120" style="${INPUT}" ${isNeeded ? 'required' : ''}></label>`;

const question = ({ key, label, required, options }: BookingQuestion) =>
  html`<label>${label}<br><input name="answer ${key}" maxlength="500" placeholder="${options.join(', ')}"
    style="${INPUT}" ${required ? 'required' : ''}></label>`;

const payMethod = ({ id, label }: (typeof PAY_METHOD_OPTIONS)[number], index: number) =>
  html`<label style="margin-right: 1rem">
  <input type="radio" name="payMethod" value="${id}" ${index === 0 ? 'checked' : ''}> ${label}</label>`;

const deposit = (
  service: BookingService,
) => html`<p>${priceOf(service)}. It is recorded, and nothing is charged now.</p>
  <p>${PAY_METHOD_OPTIONS.map(payMethod)}</p>`;

/** What a guest is asked after choosing a time. The field that people do not see is for machines. */
export const detailsForm = (service: BookingService, { startAt, staffId }: BookingSlot, address: string) =>
  html`<form method="post" action="${address}" class="card">
    <input type="hidden" name="serviceId" value="${service.id}">
    <input type="hidden" name="startAt" value="${startAt}">
    <input type="hidden" name="staffId" value="${staffId}">
    ${field('Name', 'guestName')}${field('Email', 'guestEmail', 'email')}${field('Phone', 'guestPhone', 'tel', false)}
    <input name="companyWebsite" tabindex="-1" autocomplete="off" aria-hidden="true"
      style="position: absolute; width: 1px; height: 1px; opacity: 0">
    ${service.questions.map(question)}
    ${service.depositCents > 0 ? deposit(service) : ''}
    <p class="muted">${service.cancelPolicy}</p>
    <button class="button">Book</button>
  </form>`;

/** What the form sends, as the app sends it. */
export function bookingFrom(fields: Record<string, string>, timezone: string) {
  const answers = Object.entries(fields).filter(([name]) => name.startsWith('answer '));
  return { ...fields, timezone, intake: answers.map(([name, value]) => ({ key: name.slice(7), value })) };
}
