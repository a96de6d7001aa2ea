/*
 * Serves the pages on which a guest books. The first route shows the calendar until the query
 * holds a valid startAt, then the details form for that time. The form posts to the second route,
 * which books and redirects to the third, where the guest reads that it is booked or has been
 * cancelled. When the booking is refused, the same form comes back with what was typed and a fresh
 * list of times. Nothing is remembered between the requests but the booking itself and the count
 * of visits; the rest travels in links and fields.
 */
import { type BookingService, bookingBookSchema, costOf, locationOf } from '@/shared';
import { MINUTE } from '@/shared/basics/durations';
import { dateTime, plainForm } from '@/shared/fields.rules';

import { organizationOf } from '../admin/organization';
import { callNote } from '../calendar/invitations';
import { instant, now } from '../core/clock';
import type { VisitorDoors } from '../core/doors';
import { html, Page, Redirect } from '../core/page';
import { Refusal, refuse } from '../core/refusals';
import { accept } from '../core/rules';
import { when } from '../core/when';
import { addDays, dayAt } from '../core/zone';
import { bookAsGuest, confirmationOf } from './booking';
import { countVisit, type OpenPage, openPage, serviceOn } from './bookingPages';
import { CHOSEN, calendar, clock, link, named } from './guestCalendar';
import { bookingFrom, detailsForm, someTime, type Time, type Typed, thisTime, timeFrom } from './guestForm';
import { appointments, hostOf, isOn } from './records';
import { assignmentOf, freeSlots, type Slot } from './slots';

const about = (service: BookingService) => html`<h1>${service.name}</h1>
  <p>${service.durationMin} minutes · ${locationOf(service)} · <b>${costOf(service)}</b></p>
  <p class="muted typed">${service.description}</p>`;

const CHOICE =
  'display: inline-block; margin: 0 .4rem .5rem 0; padding: .5rem .9rem; border: 1px solid #8792b8; border-radius: 2rem; text-decoration: none';

/** The services of a page, where it has several. They stand above the times, so that nobody takes the first for the only one. */
const choices = ({ offer }: OpenPage, chosen: BookingService) =>
  offer.length > 1
    ? html`<nav aria-label="What can be booked">${offer.map(
        ({ id, name }) =>
          html`<a href="${link({ service: id })}" aria-current="${id === chosen.id}"
            style="${CHOICE}; ${id === chosen.id ? CHOSEN : ''}">${name}</a>`,
      )}</nav>`
    : '';

/** The details that a chosen time asks for. */
function details({ page }: OpenPage, service: BookingService, time: Time, zone: string) {
  const { startAt } = time;
  // The link carries the start alone, so the end comes from the service: 10:00 and 45 minutes give
  // 10:45.
  const endAt = instant(startAt, service.durationMin * MINUTE);
  return html`<p><b>${when({ startAt, endAt, timezone: zone, allDay: false })}</b></p>
    <p><a href="${link({ service: service.id })}">Choose another time</a></p>
    ${detailsForm(service, thisTime(time), page.slug)}`;
}

/** The free times from the day on that a guest has chosen. */
function timesFrom({ org, page }: OpenPage, service: BookingService, startAt: string, zone: string) {
  // A start that can't be read parses to NaN and becomes 0, so the later of the two is now. A
  // start in the past also leads to today.
  const from = dayAt(zone, Math.max(Date.parse(startAt) || 0, now().getTime()));
  // Looks 14 days ahead and keeps the first 60, which bounds the length of the select in the form.
  return freeSlots(org, { service, assignment: assignmentOf(page, service), from, to: addDays(from, 14) }).slice(0, 60);
}

/** Says why a booking was not taken. What the guest has typed stays, and another time can be chosen with it. */
function refused(open: OpenPage, typed: Typed, { message, details }: Refusal, zone: string) {
  const { name, slug } = open.page;
  // The message of the first field at fault tells a guest more than the general one, which stands
  // in when there are no issues.
  const reason = html`<p role="alert" tabindex="-1" autofocus><b>${details.issues?.[0]?.message ?? message}</b></p>`;
  // The id comes from a posted field, and the offer may have changed since the form was drawn.
  // Without the service there is no form to fill again, so the guest gets the reason and a link.
  const service = open.offer.find(({ id }) => id === typed.serviceId);
  if (!service) return new Page(name, html`${reason}<p><a href="/book/${slug}">See what can be booked</a></p>`);
  const times = timesFrom(open, service, timeFrom(typed).startAt, zone);
  const nameOf = (slot: Slot) => {
    // The slot is a moment and named takes a calendar day, so the moment is first turned into its
    // day in this zone.
    const day = named(dayAt(zone, Date.parse(slot.startAt)), { weekday: 'short', day: 'numeric', month: 'short' });
    return `${day}, ${clock(zone, slot)} · ${slot.staffName}`;
  };
  // Without free times the form is left out, as it could not be sent without one; the link to the
  // calendar remains.
  return new Page(
    name,
    html`${about(service)}${reason}<p><a href="${link({ service: service.id })}">See all times</a> · ${zone}</p>
      ${times.length > 0 ? detailsForm(service, someTime(times, typed, nameOf), slug, typed) : ''}`,
  );
}

/** What people see who open a booking page's address: the calendar, then their details, then that it is booked. */
export function guestPages(open: VisitorDoors) {
  open.get('/book/:slug', plainForm, ({ store, params, query }) => {
    const page = openPage(store, params.slug);
    const zone = organizationOf(page.org).timezone;
    const { name, description } = page.page;
    const words = html`<p class="typed">${description}</p>`;
    // Stands in for the service while the query names none. An empty offer ends here, before
    // anything needs a service.
    const [first] = page.offer;
    if (!first) return new Page(name, html`<h1>${name}</h1>${words}<p>Nothing can be booked here yet.</p>`);
    const service = query.service ? serviceOn(page, query.service) : first;
    const { startAt = '', staffId = '' } = query;
    // A startAt that is no date and time counts as not chosen, so a broken link shows the
    // calendar.
    const isChosen = dateTime().safeParse(startAt).success;
    if (!query.service) countVisit(page); // Each further choice on the page names one.
    return new Page(
      name,
      html`<p class="muted">${organizationOf(page.org).name} · ${name}</p>${isChosen ? '' : [words, choices(page, service)]}${about(service)}
        ${isChosen ? details(page, service, { startAt, staffId }, zone) : calendar(page, service, query, zone)}`,
    );
  });
  open.post('/book/:slug', plainForm, ({ store, params, body, ip }) => {
    // Stands outside the try: a refusal to open the page has no form to go back to, and refused
    // needs the opened page.
    const page = openPage(store, params.slug);
    const { timezone } = organizationOf(page.org);
    try {
      const input = accept(bookingBookSchema, bookingFrom(body, timezone));
      // The token was drawn with the form, so sending the same form twice hands over the same key.
      // The terms are the fingerprint of what the guest was shown, taken from the duration, the
      // cost and the cancel policy.
      const { id } = bookAsGuest(page, input, { ip, key: body.token, terms: body.terms });
      // After the redirect, reloading the page asks for the booking again instead of posting the
      // form again.
      return new Redirect(`/book/${params.slug}/booked/${id}`);
    } catch (failure) {
      // A Refusal has words for the guest; other failures are passed on.
      if (!(failure instanceof Refusal)) throw failure;
      return refused(page, body, failure, timezone);
    }
  });
  open.get('/book/:slug/booked/:id', ({ store, params }) => {
    const { org } = store.published('booking-page', params.slug) ?? refuse(404, 'This booking page is closed.');
    const appointment = appointments(org).need(params.id, 'There is no such booking.');
    if (!isOn(appointment))
      return new Page(
        'Cancelled',
        html`<h1>This booking has been cancelled</h1><p><a href="/book/${params.slug}">Book another time</a></p>`,
      );
    const { locationLabel, meetingLink } = appointment;
    const { email } = hostOf(org, appointment);
    return new Page(
      'Booked',
      html`<h1>Thank you</h1><p class="card">${confirmationOf(appointment)}</p>
        <p class="muted">${locationLabel}${locationLabel && meetingLink && ': '}${meetingLink && html`<a href="${meetingLink}">${meetingLink}</a>`}</p>
        ${meetingLink && html`<p class="muted">${callNote(org, `write to ${email}`)}</p>`}`,
    );
  });
}
