/*
 * Lists a requester's other tickets as cards that each open that ticket on a new screen. The
 * ticket page shows it under the conversation and again in the context panel, both times with the
 * same data. It keeps no state and draws nothing at all until a list is there.
 */
import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { Text, View } from 'react-native';

import { firstName, type SupportTicket, type TicketRequester } from '@/shared/support';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Tappable } from '@/ui/Tappable';

import type { SupportRoutes } from '../routes';

type Props = { tickets?: SupportTicket[]; requester: TicketRequester };

/** What else a requester has asked. Each opens on top of the ticket in front. */
export function PastTickets({ tickets, requester }: Props) {
  const styles = useStyles();
  const navigation = useNavigation<NativeStackNavigationProp<SupportRoutes>>();
  // A missing list and an empty one mean different things: undefined draws nothing, so nobody
  // reads that there are no past tickets before that is known. Both returns stand after the hooks,
  // which have to run on each render.
  if (!tickets) return null;
  if (tickets.length === 0) return <Text style={styles.none}>No past tickets from {firstName(requester)}.</Text>;
  // `push` puts another screen on the stack although the one in front has the same route, so going
  // back returns to this ticket. `navigate` could reuse the current screen instead. The ticket's
  // key goes along as the title.
  return (
    <View style={styles.list}>
      <Heading text="Past tickets" style={styles.heading} />
      {tickets.map(({ id, key, subject }) => (
        <Tappable
          key={id}
          label={`${key} ${subject}`}
          onPress={() => navigation.push('SupportDetail', { id, title: key })}
          style={({ pressed }) => [styles.card, pressed && styles.pressed]}
        >
          <Text style={styles.key}>{key}</Text>
          <Text numberOfLines={2} style={styles.subject}>
            {subject}
          </Text>
        </Tappable>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  none: { ...typography.note, color: c.muted },
  list: { gap: spacing.sm },
  heading: { ...typography.name, fontWeight: '700', color: c.text },
  card: {
    gap: 2,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.raised },
  key: { fontFamily: MONOSPACE, fontSize: 12, color: c.muted },
  subject: { ...typography.text, fontWeight: '600', color: c.text },
}));
