/*
 * Loads one contact and brings together all that can be seen and done with it. The contact feeds
 * two hooks, one for the tickets and the others in the book, one for the notes, and their results
 * go down to the page and to the panel over it. Whether that panel is open is the only state kept
 * here. Until there is a contact, a spinner or an error takes the place of the page.
 */
import Pencil from 'lucide-react-native/icons/pencil';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { apiClient } from '@/api/client';
import { contactDisplayName } from '@/shared/contacts';
import { spacing } from '@/theme/tokens';
import { DetailsButton } from '@/ui/DetailsButton';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Covered } from '@/ui/page/Covered';
import { ScrollArea } from '@/ui/page/ScrollArea';
import { QuietButton } from '@/ui/QuietButton';
import { useSystemBack } from '@/ui/ways/useSystemBack';

import { useContactsStore } from '../contacts.store';
import { ContactsPage } from '../kit';
import type { ContactsScreenProps } from '../routes';
import { Waiting } from '../Waiting';
import { AcrossPanel } from './AcrossPanel';
import { ActionTiles } from './ActionTiles';
import { Breadcrumb } from './Breadcrumb';
import { ContactDetails } from './ContactDetails';
import { DeleteButton } from './DeleteButton';
import { NotesPanel } from './NotesPanel';
import { Profile } from './Profile';
import { useAcross } from './useAcross';
import { useNotes } from './useNotes';

type Props = { id: string; navigation: ContactsScreenProps<'ContactDetail'>['navigation'] };

export function ContactPage({ id, navigation }: Props) {
  const ask = () => apiClient.getContact(id);
  // The entry in the store's list, if there is one, goes to useLoaded as what is already known; it
  // is undefined when the contact is not in that list.
  const listed = useContactsStore((s) => s.contacts.find((contact) => contact.id === id));
  const {
    data: contact,
    error,
    reload,
  } = useLoaded(['contacts', 'contact', id], ask, 'Could not load contact.', {
    known: listed,
  });
  // Both hooks stand above the choice between waiting and page, since hooks must run on each
  // render; they therefore have to accept an undefined contact.
  const { tickets, error: ticketsError, others } = useAcross(contact);
  const notes = useNotes(id, contact);
  const [panelOpen, setPanelOpen] = useState(false);
  const closePanel = () => setPanelOpen(false);
  // While the panel is open, the system's back closes it instead of leaving the contact.
  useSystemBack(panelOpen, closePanel);

  // Also true while there is no contact, but it is read only where one is drawn.
  const isEditable = contact?.source !== 'organization';
  const title = contact ? contactDisplayName(contact) : 'Contact';
  // The panel is closed first because this page stays mounted under the pushed one and keeps its
  // state. Pushing adds a further ContactDetail on top, so going back returns to this contact.
  const openOther = (other: string) => {
    closePanel();
    navigation.push('ContactDetail', { id: other });
  };

  return (
    <ContactsPage
      fills
      title={title}
      right={
        <DetailsButton
          label="Across Quorvane"
          testID="contacts-across"
          open={panelOpen}
          onPress={() => setPanelOpen(!panelOpen)}
        />
      }
    >
      {/* Notes that somebody is typing stay when the contact cannot be read again. */}
      {!contact || (error && !notes.isEditing) ? (
        <Waiting error={error} onRetry={reload} />
      ) : (
        <View style={styles.frame}>
          <Covered covered={panelOpen} style={styles.frame}>
            <ScrollArea contentContainerStyle={styles.page}>
              <Breadcrumb title={title} />
              <Profile contact={contact} />
              {isEditable && (
                <View style={styles.buttons}>
                  <QuietButton icon={Pencil} title="Edit" onPress={() => navigation.navigate('ContactEdit', { id })} />
                  <DeleteButton contact={contact} tickets={tickets ?? []} onDeleted={notes.leave} />
                </View>
              )}
              <ActionTiles contact={contact} />
              <ContactDetails contact={contact} />
              <NotesPanel contact={contact} isEditable={isEditable} {...notes} />
            </ScrollArea>
          </Covered>
          {panelOpen && <AcrossPanel tickets={tickets} error={ticketsError} others={others} onOpen={openOther} />}
        </View>
      )}
    </ContactsPage>
  );
}

/**
 * The frame gives the panel its bounds: the panel comes after the covered page in the same frame
 * and so lies on top of it.
 */
const styles = StyleSheet.create({
  frame: { flex: 1 },
  page: { gap: spacing.lg, padding: spacing.lg, paddingTop: spacing.xs, paddingBottom: spacing.xxxl },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
