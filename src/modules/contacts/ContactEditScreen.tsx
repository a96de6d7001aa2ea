import { apiClient } from '@/api/client';
import { Screen } from '@/ui/Screen';
import { TopBar } from '@/ui/TopBar';
import { useLoaded } from '@/ui/useLoaded';

import { ContactForm } from './ContactForm';
import type { ContactsScreenProps } from './routes';
import { Waiting } from './Waiting';

export function ContactEditScreen({ route }: ContactsScreenProps<'ContactEdit'>) {
  const id = route.params?.id;
  return (
    <Screen>
      <TopBar title={id ? 'Edit contact' : 'New contact'} />
      {id ? <LoadedForm id={id} screen={route.key} /> : <ContactForm />}
    </Screen>
  );
}

/** Nothing can be saved over a contact that has not loaded. */
function LoadedForm({ id, screen }: { id: string; screen: string }) {
  // Each opening asks anew: the form must not begin with what an earlier one has left.
  const {
    data: contact,
    error,
    reload,
  } = useLoaded(['contact to edit', id, screen], () => apiClient.getContact(id), 'Could not load contact.');
  return contact ? <ContactForm contact={contact} /> : <Waiting error={error} onRetry={reload} />;
}
