import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { BookingService, bookingServiceInputSchema, SessionUser } from '@/shared';

import { checkSeen, onNewest } from '../core/newest';
import { checkPermission } from '../core/permissions';
import { refuse } from '../core/refusals';
import type { Org } from '../core/store';
import { pages, services } from './records';

type Input = output<typeof bookingServiceInputSchema>;

const needService = (org: Org, id: string) => services(org).need(id, 'This service no longer exists.');

type Words = Pick<Input, 'name' | 'locationLabel'>;

/** Guests read these words in their letters, and anybody can be made a guest. */
function checkWords(org: Org, user: SessionUser, { name, locationLabel }: Words, before?: Words) {
  if (name !== before?.name || locationLabel !== before.locationLabel) checkPermission(org, user, 'mail.outside');
}

export function createService(org: Org, user: SessionUser, input: Input): BookingService {
  checkWords(org, user, input);
  return services(org).put({ ...input, id: randomUUID() });
}

export function updateService(org: Org, user: SessionUser, id: string, input: Input): BookingService {
  const before = needService(org, id);
  const after = { ...before, ...onNewest(before, input) };
  checkWords(org, user, after, before);
  const { active, ...offer } = before;
  if (after.active && !active) checkSeen(offer, input); // Nobody offers to guests what they have not read.
  return services(org).put(after);
}

/** Appointments for it still take place. A page on which guests would find nothing any more is closed first. */
export function removeService(org: Org, id: string, step: object) {
  const service = needService(org, id);
  checkSeen(service, step);
  const isBookable = (serviceId: string) => services(org).find(serviceId)?.active;
  const emptied = pages(org)
    .where({ status: 'live' })
    .find(({ serviceIds }) => serviceIds.filter(isBookable).join() === id);
  if (emptied) refuse(409, `Guests can book nothing else on “${emptied.name}”. Take that page offline first.`);
  services(org).remove(id);
}

/** Somebody who leaves delivers no service any more. One that was theirs alone goes to a colleague, or guests would find no time. */
export function handOverServices(org: Org, userId: string, heir: SessionUser) {
  for (const service of services(org).all()) {
    const others = service.staffIds.filter((id) => id !== userId);
    if (others.length < service.staffIds.length)
      services(org).put({ ...service, staffIds: others.length > 0 ? others : [heir.id] });
  }
}

/** Sets which services somebody delivers. A service names its people, and that is the only place where it is kept. */
export function setServicesOf(org: Org, userId: string, serviceIds: string[]) {
  for (const service of services(org).all()) {
    const others = service.staffIds.filter((id) => id !== userId);
    const [did, does] = [others.length < service.staffIds.length, serviceIds.includes(service.id)];
    if (did !== does) services(org).put({ ...service, staffIds: does ? [...others, userId] : others });
  }
}
