import Clock from 'lucide-react-native/icons/clock';
import MapPin from 'lucide-react-native/icons/map-pin';
import Video from 'lucide-react-native/icons/video';
import { StyleSheet, Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';
import { Avatar } from '@/ui/Avatar';
import { Heading } from '@/ui/Heading';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';
import { QuietButton } from '@/ui/QuietButton';
import { SideBySide } from '@/ui/SideBySide';

import { toneOf } from '../events';
import { formatWhen, initials, kickerFor } from '../format';
import { IconLine } from '../IconLine';

type Props = {
  event: CalendarEvent;
  now: Date;
  canEdit: boolean;
  onOpen: () => void;
  onEdit: () => void;
  onDuplicate: () => void;
};

export function EventDetailCard({ event, now, canEdit, onOpen, onEdit, onDuplicate }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  const location = event.location?.trim();
  const notes = event.description?.trim();
  const organizer = event.organizerName || 'Organizer';
  return (
    <Panel>
      <Kicker text={kickerFor(toneOf(event, now))} />
      <Heading text={event.title} style={styles.title} />
      <IconLine icon={Clock} text={formatWhen(event, now)} color={palette.text2} />
      <IconLine icon={MapPin} text={location || 'No location added'} color={location ? palette.text2 : palette.muted} />
      {event.meetingLink && <IconLine icon={Video} text="Meet link attached" color={palette.link} />}
      <View style={styles.organizer}>
        <Avatar letters={initials(organizer)} background={palette.accent} color={palette.onAccent} size={32} />
        <Text style={styles.organizerName}>{organizer} · organizer</Text>
      </View>
      <View style={styles.rule} />
      <Text style={[styles.notes, !notes && { color: palette.muted }]}>{notes || 'No notes.'}</Text>
      {/* On the event's page, people join its call and say whether they come. */}
      <QuietButton title="Open event" onPress={onOpen} />
      <SideBySide wide>
        {canEdit && <AccentButton title="Edit" compact onPress={onEdit} />}
        <QuietButton title="Duplicate" onPress={onDuplicate} />
      </SideBySide>
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  title: { fontSize: 22, lineHeight: 28, fontWeight: '700', letterSpacing: -0.3, color: c.text },
  organizer: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  organizerName: { flex: 1, ...typography.detail, color: c.text2 },
  rule: { height: StyleSheet.hairlineWidth, backgroundColor: c.line2 },
  notes: { ...typography.text, lineHeight: 22, color: c.text },
}));
