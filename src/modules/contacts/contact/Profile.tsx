import Star from 'lucide-react-native/icons/star';
import { Text, View } from 'react-native';

import { type Contact, contactDisplayName } from '@/shared/contacts';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { IconButton } from '@/ui/IconButton';
import { Pill } from '@/ui/Pill';
import { useWordRoom } from '@/ui/useWordRoom';

import { ContactAvatar } from '../ContactAvatar';
import { useContactsStore } from '../contacts.store';
import { contactRole, contactSourceLabel } from '../format';

/** Who a contact is, with the star that a person gives them. */
export function Profile({ contact }: { contact: Contact }) {
  const styles = useStyles();
  const { sel, text2 } = useCalPalette();
  const star = useContactsStore((s) => s.star);
  const { id, starred, source, labels } = contact;
  const role = contactRole(contact, 'at');

  return (
    <View style={styles.profile}>
      <ContactAvatar contact={contact} size={72} />
      <View style={[styles.texts, useWordRoom(155)]}>
        <View style={styles.head}>
          <View style={styles.who}>
            <Heading text={contactDisplayName(contact)} numberOfLines={2} style={styles.name} />
            {role !== '' && <Text style={styles.role}>{role}</Text>}
          </View>
          <IconButton
            icon={Star}
            label={starred ? 'Unstar' : 'Star'}
            color={GOLD}
            filled={starred}
            testID="contacts-star"
            onPress={() => star(id, !starred)}
          />
        </View>
        <View style={styles.pills}>
          <Pill text={contactSourceLabel(source)} background={sel} color={text2} />
          {labels.map((label) => (
            <Pill key={label} text={label} tone="bad" />
          ))}
        </View>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  profile: { flexDirection: 'row', flexWrap: 'wrap', columnGap: spacing.lg },
  texts: { gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  who: { flex: 1, gap: 2, paddingTop: 6 },
  name: { fontSize: 22, lineHeight: 28, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  role: { ...typography.text, lineHeight: 21, color: c.text2 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingTop: spacing.xs },
}));
