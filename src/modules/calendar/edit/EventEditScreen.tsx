import { apiClient } from '@/api/client';
import { LoadingScreen } from '@/ui/LoadingScreen';
import { useLoaded } from '@/ui/useLoaded';
import type { CalendarScreenProps } from '../routes';
import { copyOf, draftOf, newDraft } from './draft';
import { EventForm } from './EventForm';

export function EventEditScreen({ route }: CalendarScreenProps<'EventEdit'>) {
  const { id, duplicateOf, defaultStartAt } = route.params ?? {};
  if (id) return <LoadedForm id={id} screen={route.key} />;
  if (duplicateOf) return <LoadedForm id={duplicateOf} isCopy screen={route.key} />;
  return <EventForm start={() => newDraft(defaultStartAt ? new Date(defaultStartAt) : undefined)} />;
}

/** Nothing can be saved over an event that has not loaded. */
function LoadedForm({ id, isCopy = false, screen }: { id: string; isCopy?: boolean; screen: string }) {
  // Each opening asks anew: the form must not begin with what an earlier one has left.
  const {
    data: event,
    error,
    reload,
  } = useLoaded(['event to edit', id, screen], () => apiClient.getCalendarEvent(id), 'Could not load event.');
  if (!event) return <LoadingScreen title={isCopy ? 'New event' : 'Edit event'} error={error} onRetry={reload} />;
  return isCopy ? <EventForm start={() => copyOf(event)} /> : <EventForm event={event} start={() => draftOf(event)} />;
}
