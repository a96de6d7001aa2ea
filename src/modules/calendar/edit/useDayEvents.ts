import { apiClient } from '@/api/client';
import type { CalendarEvent } from '@/shared/calendar';
import { useLoaded } from '@/ui/loading/useLoaded';

import { dayKey } from '../dates';
import { rangeForView } from '../views';

/** What a day holds already, once that is known. */
export function useDayEvents(day: Date): CalendarEvent[] | undefined {
  const range = { ...rangeForView('day', day), includeSubscribed: true };
  return useLoaded(['calendar', 'events of a day', dayKey(day)], () => apiClient.listCalendarEvents(range), '').data
    ?.events;
}
