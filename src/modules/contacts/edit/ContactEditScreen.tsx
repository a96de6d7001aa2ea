import { apiClient } from '@/api/client';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Screen } from '@/ui/page/Screen';
import { TopBar } from '@/ui/page/TopBar';

import type { ContactsScreenProps } from '../routes';
import { Waiting } from '../Waiting';
import { ContactForm } from './ContactForm';

export function ContactEditScreen({ route }: ContactsScreenProps<'ContactEdit'>) {
  const id = route.params?.id;
  return (
    <Screen>
      <TopBar title={id ? 'Edit contact' : 'New contact'} />
      {id ? <LoadedForm id={id} /> : <ContactForm />}
    </Screen>
  );
}

/** The form of a loaded contact: nothing can be saved over one that has not loaded. */
function LoadedForm({ id }: { id: string }) {
  const ask = () => apiClient.getContact(id);
  const loaded = useLoaded(['contacts', 'contact to edit', id], ask, 'Could not load contact.', { anew: true });
  return loaded.data ? <ContactForm contact={loaded.data} /> : <Waiting error={loaded.error} onRetry={loaded.reload} />;
}
