/*
 * Keeps an organisation's booking pages, publishes each under an address and finds the page again
 * when a guest comes by that address. Creating and updating both end in keepPage, which settles
 * the address, stores the record and then publishes it; an update is first checked against the
 * stored version. For guests openPage comes first: serviceOn, countVisit and asGuestsSee work on
 * the OpenPage it returns and check neither status nor organisation again.
 */
import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import {
  addressOf,
  type BookingPage,
  type BookingService,
  type bookingPageInputSchema,
  freeAddress,
  type PublicBookingPage,
} from '@/shared';
import { DAY } from '@/shared/basics/durations';

import { organizationOf } from '../admin/organization';
import { isSwitchedOff } from '../core/access';
import { isTaken, reserveAddress } from '../core/addresses';
import { fromNow, now } from '../core/clock';
import { checkSeen, onNewest } from '../core/newest';
import { refuse } from '../core/refusals';
import type { Org, Store } from '../core/store';
import { type Appointment, appointments, pages, services } from './records';

type StoredPage = Omit<BookingPage, 'bookings30d'>;

function viewPage(org: Org, page: StoredPage): BookingPage {
  const from = fromNow(-30 * DAY).toISOString();
  // Both counts go by the day an appointment was made, not the day it takes place: 12 made, 3 of
  // them cancelled since, give 9.
  const made = (which: Partial<Appointment>) =>
    appointments(org).count({ pageId: page.id, ...which }, { by: 'createdAt', from });
  return { ...page, bookings30d: made({}) - made({ status: 'cancelled' }) };
}

export const listPages = (org: Org) =>
  pages(org)
    .all()
    .map((page) => viewPage(org, page));

/**
 * A name of which addressOf leaves nothing still needs an address, hence the fallback.
 */
const slugOf = (name: string) => addressOf(name, 60) || 'booking';

type Input = output<typeof bookingPageInputSchema>;

/** A page keeps its address under a new name: people have it on paper. */
function keepPage(store: Store, org: Org, { slug: wanted, ...input }: Input, before?: StoredPage) {
  // Without a wanted address, or with one that comes to the same slug, an update leaves the slug
  // alone and skips the search for a free one.
  const isKept = before && (!wanted || slugOf(wanted) === before.slug);
  const isHeld = (slug: string) => isTaken(store, org, 'booking-page', slug);
  const slug = isKept ? before.slug : freeAddress(slugOf(wanted || input.name), isHeld);
  const page = pages(org).put({ ...input, id: before?.id ?? randomUUID(), slug, publicPath: `/book/${slug}` });
  if (before) reserveAddress(org, 'booking-page', before.slug);
  org.publish('booking-page', slug, page.id);
  return viewPage(org, page);
}

const needPage = (org: Org, id: string) => pages(org).need(id, 'This booking page no longer exists.');

export const createPage = (store: Store, org: Org, input: Input) => keepPage(store, org, input);

export function updatePage(store: Store, org: Org, id: string, input: Input) {
  const before = needPage(org, id);
  const changes = onNewest(before, input);
  // Status is left out of what must have been read, because it is the very thing that publishing
  // changes.
  const { status, ...content } = before;
  if (changes.status === 'live' && status !== 'live') checkSeen(content, input); // Nobody publishes what they have not read.
  return keepPage(store, org, changes, before);
}

export function removePage(org: Org, id: string, step: object) {
  const page = needPage(org, id);
  checkSeen(page, step);
  reserveAddress(org, 'booking-page', page.slug);
  pages(org).remove(id);
}

export type OpenPage = { org: Org; page: StoredPage; offer: BookingService[] };

/** What guests reach under an address: a live page, with those of its services that can be booked. */
export function openPage(store: Store, slug: string, orgId?: string): OpenPage {
  const gone = () => refuse(404, 'This booking page is closed.');
  const { org, id } = store.published('booking-page', slug) ?? gone();
  const page = pages(org).find(id);
  // Each of these reasons gives the same 404, so a guest cannot tell a draft from a page of
  // another organisation. The organisation is compared only when an orgId is given.
  if (page?.status !== 'live' || isSwitchedOff(org, 'bookings') || (orgId && orgId !== org.id)) return gone();
  const offer = services(org)
    .all()
    .filter((service) => service.active && page.serviceIds.includes(service.id));
  return { org, page, offer };
}

export const serviceOn = ({ offer }: OpenPage, id: string) =>
  offer.find((service) => service.id === id) ?? refuse(404, 'This page does not offer this service.');

/** How often guests have looked at a page on a day. */
type Views = { id: string; count: number };
const views = (org: Org) => org.records<Views>('booking-views');

export const viewsSince = (org: Org, day: string) =>
  views(org)
    .where({}, { by: 'id', from: day })
    .reduce((sum, { count }) => sum + count, 0);

/** Somebody from outside has opened a page, whatever they go on to choose on it. */
export function countVisit({ org }: OpenPage) {
  // One record per UTC day, with the date as its id, lets viewsSince add up a range by id. The
  // first visit of a day starts from 0.
  const today = now().toISOString().slice(0, 10);
  views(org).put({ id: today, count: (views(org).find(today)?.count ?? 0) + 1 });
}

export const asGuestsSee = ({ org, offer }: OpenPage): PublicBookingPage => ({
  orgName: organizationOf(org).name,
  services: offer,
});
