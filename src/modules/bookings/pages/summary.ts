import { type BookingPage, type BookingService, locationOf, priceOf } from '@/shared/bookings';

/** What a page offers first, or what it says of itself. */
export function pageSummary({ serviceIds, description }: BookingPage, services: BookingService[]) {
  const service = services.find(({ id }) => serviceIds.includes(id));
  if (!service) return description || 'No service on this page yet';
  return [`${service.durationMin} min`, priceOf(service), locationOf(service)].join(' · ');
}
