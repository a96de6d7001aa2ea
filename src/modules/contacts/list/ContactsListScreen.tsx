import { useFocusEffect } from '@react-navigation/native';

import type { ContactsScreenProps } from '../routes';
import { contactsSectionFromPath } from '../sections';
import { ContactsList } from './ContactsList';

/** Each section of the book is a list of its own, with its own search. */
export function ContactsListScreen({ route, navigation }: ContactsScreenProps<'ContactsList'>) {
  const { path, label = 'Groups' } = route.params ?? {};
  const section = contactsSectionFromPath(path);

  useFocusEffect(() => {
    if (section === 'groups') navigation.replace('ContactGroups', { path: 'groups', label });
  });
  return section === 'groups' ? null : <ContactsList key={section} section={section} navigation={navigation} />;
}
