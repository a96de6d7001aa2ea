import type { ContactsScreenProps } from '../routes';
import { ContactPage } from './ContactPage';

/** A contact's screen. The key has another contact begin with nothing open and nothing typed. */
export const ContactDetailScreen = ({ route, navigation }: ContactsScreenProps<'ContactDetail'>) => (
  <ContactPage key={route.params.id} id={route.params.id} navigation={navigation} />
);
