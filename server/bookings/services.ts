import { randomUUID } from 'node:crypto';

import type { output } from 'zod';

import type { BookingService, bookingServiceInputSchema, SessionUser } from '@/shared';

import { onNewest } from '../core/newest';
import type { Org } from '../core/store';
import { services } from './records';

type Input = output<typeof bookingServiceInputSchema>;

const needService = (org: Org, id: string) => services(org).need(id, 'This service no longer exists.');

export const createService = (org: Org, input: Input): BookingService =>
  services(org).put({ ...input, id: randomUUID() });

export function updateService(org: Org, id: string, input: Input): BookingService {
  const before = needService(org, id);
  return services(org).put({ ...before, ...onNewest(before, input) });
}

/** Appointments for it still take place. */
export const removeService = (org: Org, id: string) => services(org).remove(needService(org, id).id);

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
