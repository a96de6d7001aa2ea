import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';

/** What can be booked, and with whom. */
export function useOffer() {
  const { data, error, reload } = useLoaded(['bookings', 'offer'], async () => {
    const [services, staff] = await Promise.all([apiClient.bookingsServices(), apiClient.bookingsStaff()]);
    return { services, staff };
  });
  return { services: data?.services ?? [], staff: data?.staff ?? [], isLoaded: data !== undefined, error, reload };
}
