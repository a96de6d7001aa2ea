/*
 * Renders a contact's name and, where there is one, the role under it. Both come as a fragment
 * without a container, so the caller decides the width and the direction in which they stack.
 */
import { Text } from 'react-native';

import { type Contact, contactDisplayName } from '@/shared/contacts';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

import { contactRole } from './format';

/** Who a contact is, in two lines at most. */
export function NameAndRole({ contact }: { contact: Contact }) {
  const styles = useStyles();
  // An empty string means no role; the second line is then left out and takes no height.
  const role = contactRole(contact);
  return (
    <>
      <Text numberOfLines={1} style={styles.name}>
        {contactDisplayName(contact)}
      </Text>
      {role !== '' && (
        <Text numberOfLines={1} style={styles.role}>
          {role}
        </Text>
      )}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  name: { ...typography.body, fontWeight: '700', color: c.text },
  role: { ...typography.detail, color: c.text2 },
}));
