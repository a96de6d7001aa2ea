/*
 * Lies over a contact's page and lists, from top to bottom, the tickets that were found, ways into
 * Mail and Chat, and other people of the book. All data comes in as props; the panel itself only
 * asks whether the support module is there and uses the navigation to open the neighbours. A tap
 * on another person is handed up as an id, so the owner of the panel decides how to close it and
 * where to go.
 */
import { useNavigation } from '@react-navigation/native';
import Mail from 'lucide-react-native/icons/mail';
import MessageSquare from 'lucide-react-native/icons/message-square';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { useHasModule } from '@/session/useHasModule';
import { type Contact, contactDisplayName } from '@/shared/contacts';
import type { SupportTicket } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { HUES } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { ErrorLine } from '@/ui/ErrorLine';
import { Kicker } from '@/ui/Kicker';
import { Tappable } from '@/ui/Tappable';

import { ContactAvatar } from '../ContactAvatar';
import { contactRole } from '../format';
import { NameAndRole } from '../NameAndRole';
import { openChat, openMail } from '../neighbours';
import { SuggestRow } from './SuggestRow';
import { TicketCard } from './TicketCard';

/**
 * Undefined tickets mean that no answer is known, which is not the same as an empty list: only the
 * empty list may say that nothing matches.
 */
type Props = { tickets?: SupportTicket[]; error: string | null; others: Contact[]; onOpen: (id: string) => void };

/** The panel over a contact: what the rest of the suite has to do with them. */
export function AcrossPanel({ tickets, error, others, onOpen }: Props) {
  const styles = useStyles();
  const navigation = useNavigation();
  // Guards only the sentence about no tickets, so that somebody without the module is not told
  // about a Help Desk.
  const seesTickets = useHasModule('support');
  return (
    <ScrollView style={styles.panel} contentContainerStyle={styles.content}>
      <Kicker text="Across Quorvane" />
      <ErrorLine text={error} />
      {seesTickets && tickets?.length === 0 && (
        <Text style={styles.none}>No Help Desk ticket matches this email yet.</Text>
      )}
      {tickets?.map((ticket) => (
        <TicketCard key={ticket.id} ticket={ticket} />
      ))}
      <SuggestRow
        icon={Mail}
        color="#5CC8F5"
        tint={`${HUES.blue}22`}
        title="Mail"
        body="Open Mail. Nothing is sent from here."
        onPress={() => openMail(navigation)}
      />
      <SuggestRow
        icon={MessageSquare}
        color="#A8DB3A"
        tint={`${HUES.green}22`}
        title="Chat"
        body="Open Chat. Nothing is sent from here."
        onPress={() => openChat(navigation)}
      />
      {others.length > 0 && <Kicker text="Others in the book" />}
      {others.map((other) => (
        <OtherRow key={other.id} contact={other} onPress={() => onOpen(other.id)} />
      ))}
    </ScrollView>
  );
}

/**
 * One person of the book, as a row that is tappable over its whole width. The name is the label
 * and the role is passed as the description.
 */
function OtherRow({ contact, onPress }: { contact: Contact; onPress: () => void }) {
  const styles = useStyles();
  return (
    <Tappable
      label={contactDisplayName(contact)}
      description={[contactRole(contact)]}
      onPress={onPress}
      style={({ pressed }) => [styles.other, pressed && styles.pressed]}
    >
      <ContactAvatar contact={contact} size={36} />
      <View style={styles.texts}>
        <NameAndRole contact={contact} />
      </View>
    </Tappable>
  );
}

/**
 * The panel fills its nearest positioned parent edge to edge and needs its own background, or the
 * page below would show through. The flex on texts holds the name and role to the room beside the
 * avatar, so that long ones are cut.
 */
const useStyles = paletteStyles((c) => ({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: c.bg },
  content: { gap: spacing.md, padding: spacing.lg, paddingBottom: spacing.xxxl },
  none: { ...typography.text, lineHeight: 21, color: c.text2 },
  other: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48, borderRadius: 12 },
  pressed: { backgroundColor: c.sel },
  texts: { flex: 1 },
}));
