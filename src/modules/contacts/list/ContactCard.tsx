import { useNavigation } from '@react-navigation/native';
import Mail from 'lucide-react-native/icons/mail';
import MessageSquare from 'lucide-react-native/icons/message-square';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, Text, View } from 'react-native';

import { type Contact, contactDisplayName } from '@/shared/contacts';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';

import { ContactAvatar } from '../ContactAvatar';
import { contactPrimaryEmail, contactRole } from '../format';
import { NameAndRole } from '../NameAndRole';
import { openChat, openMail, openMeet } from '../neighbours';

/** A contact in the list; `matched` when a ticket of the help desk came from it. */
export function ContactCard({ contact, matched, onOpen }: { contact: Contact; matched: boolean; onOpen: () => void }) {
  const styles = useStyles();
  const palette = useCalPalette();
  const navigation = useNavigation();
  const name = contactDisplayName(contact);
  const email = contactPrimaryEmail(contact);
  return (
    <View style={styles.card}>
      <Tappable
        label={name}
        description={[contactRole(contact), email, ...contact.labels, matched && 'Matched in Help Desk']}
        testID={`contacts-open-${contact.id}`}
        onPress={onOpen}
        style={({ pressed }) => [styles.person, pressed && styles.pressed]}
      >
        <ContactAvatar contact={contact} size={44} />
        <View style={styles.texts}>
          <NameAndRole contact={contact} />
          {email && (
            <View style={styles.email}>
              <Icon icon={Mail} color={palette.muted} size={14} />
              <Text numberOfLines={1} style={styles.address}>
                {email}
              </Text>
            </View>
          )}
          {(contact.labels.length > 0 || matched) && (
            <View style={styles.pills}>
              {contact.labels.map((label) => (
                <Pill key={label} text={label} tone="bad" />
              ))}
              {matched && <Pill text="Matched in Help Desk" tone="new" />}
            </View>
          )}
        </View>
      </Tappable>
      <View style={styles.actions}>
        <IconButton framed icon={Mail} label={`Email ${name}`} onPress={() => openMail(navigation)} />
        <IconButton framed icon={MessageSquare} label={`Chat with ${name}`} onPress={() => openChat(navigation)} />
        <IconButton framed icon={Video} label={`Meet with ${name}`} onPress={() => openMeet(navigation)} />
        {/* Keys and screen readers open the contact by the person above. */}
        <Tappable aria-hidden tabIndex={-1} label={`Open ${name}`} onPress={onOpen} style={styles.open}>
          <Text style={styles.openLabel}>Open ›</Text>
        </Tappable>
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    marginHorizontal: spacing.lg,
    marginBottom: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    overflow: 'hidden',
    backgroundColor: c.panel,
  },
  person: { flexDirection: 'row', gap: spacing.md, padding: spacing.lg },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1, gap: 2 },
  email: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  address: { flex: 1, ...typography.detail, color: c.text2 },
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, paddingTop: 6 },
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: c.line,
  },
  open: { justifyContent: 'center', minHeight: 44, marginLeft: 'auto', paddingLeft: spacing.lg },
  openLabel: { ...typography.text, fontWeight: '700', color: c.link },
}));
