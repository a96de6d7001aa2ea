/*
 * Draws one ticket as a card that opens it when pressed. The ticket supplies the words, while
 * dueLine, priorityTone and statusTone turn its times, priority and status into labels and colours
 * for the light or dark theme. The card keeps no state and leaves the opening to onOpen.
 */
import { Text, View } from 'react-native';

import type { SupportTicket } from '@/shared/support';
import { useCalPalette } from '@/theme/appearance.store';
import { MONOSPACE } from '@/theme/monospace';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useMinute } from '@/ui/loading/useToday';
import { Pill } from '@/ui/Pill';
import { Tappable } from '@/ui/Tappable';
import { useWordRoom } from '@/ui/useWordRoom';

import { inBrief, pretty } from '../format';
import { Avatar } from '../kit';
import { priorityTone, statusTone } from '../tones';
import { dueLine } from './queue';

export function TicketCard({ ticket, onOpen }: { ticket: SupportTicket; onOpen: () => void }) {
  const { key, subject, description, status, priority, requester } = ticket;
  const styles = useStyles();
  const { dark } = useCalPalette();
  // The time comes from useMinute and not from dueLine's own default, so text and colour follow
  // that hook's clock. With a reply due in 3 hours 59 minutes the line takes the bad tone; at
  // exactly 4 hours it is still muted, unless the ticket is marked breached. A ticket with no
  // breach and no reply due gives undefined, and the line is left out.
  const due = dueLine(ticket, dark, useMinute());
  // Both follow the theme. The status colour serves twice, for its pill and for the dot that marks
  // a new ticket.
  const [urgency, state] = [priorityTone(priority, dark), statusTone(status, dark)];
  // The label joins key, subject and due text, and filter drops what is empty, so no stray commas
  // remain: without a due time it is just "key, subject". A requester without a name is shown by
  // email. useWordRoom(70) is a hook inside this JSX, so nothing may return before it.
  return (
    <Tappable
      label={[key, subject, due?.label].filter(Boolean).join(', ')}
      description={[requester.name || requester.email, pretty(priority), pretty(status), inBrief(description)]}
      onPress={onOpen}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.line}>
        <Text style={styles.key}>{key}</Text>
        {status === 'new' && <View style={[styles.dot, { backgroundColor: state.fg }]} />}
        {due && <Text style={[styles.due, { color: due.color }]}>{due.label}</Text>}
      </View>
      <Text numberOfLines={2} style={styles.subject}>
        {subject}
      </Text>
      {description !== '' && (
        <Text numberOfLines={2} style={styles.description}>
          {inBrief(description)}
        </Text>
      )}
      <View style={styles.line}>
        <Avatar {...requester} />
        <Text numberOfLines={1} style={[styles.requester, useWordRoom(70)]}>
          {requester.name || requester.email}
        </Text>
        <Pill text={pretty(priority)} background={urgency.bg} color={urgency.fg} border={urgency.border} />
        <Pill text={pretty(status)} background={state.bg} color={state.fg} />
      </View>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.sm,
    marginHorizontal: spacing.lg,
    marginBottom: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.panel,
  },
  pressed: { backgroundColor: c.raised },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  key: { fontFamily: MONOSPACE, fontSize: 12, color: c.muted },
  dot: { width: 7, height: 7, borderRadius: 4 },
  due: { ...typography.caption, flex: 1, fontWeight: '600', textAlign: 'right' },
  subject: { ...typography.name, fontWeight: '700', color: c.text },
  description: { ...typography.note, lineHeight: 18, color: c.text2 },
  requester: { ...typography.note, color: c.text2 },
}));
