import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';

import type { CalendarScreenProps } from '../routes';
import { copyOf, draftOf, newDraft } from './draft';
import { EventForm } from './EventForm';

export function EventEditScreen({ route }: CalendarScreenProps<'EventEdit'>) {
  const { id, duplicateOf, defaultStartAt } = route.params ?? {};
  if (id) return <LoadedForm id={id} />;
  if (duplicateOf) return <LoadedForm id={duplicateOf} isCopy />;
  return <EventForm start={() => newDraft(defaultStartAt ? new Date(defaultStartAt) : undefined)} />;
}

/** The form of a loaded event: nothing can be saved over one that has not loaded. */
function LoadedForm({ id, isCopy = false }: { id: string; isCopy?: boolean }) {
  const ask = () => apiClient.getCalendarEvent(id);
  const loaded = useLoaded(['calendar', 'event to edit', id], ask, 'Could not load event.', { anew: true });
  const event = loaded.data;
  if (!event) return <Page title={isCopy ? 'New event' : 'Edit event'} loaded={loaded} />;
  return isCopy ? <EventForm start={() => copyOf(event)} /> : <EventForm event={event} start={() => draftOf(event)} />;
}
