import Video from 'lucide-react-native/icons/video';
import { StyleSheet, Text } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { formatWhen } from '../format';
import { IconLine } from '../IconLine';

/** An event in a list of what comes up. */
export function UpCard({ event, now, onPress }: { event: CalendarEvent; now: Date; onPress: () => void }) {
  const styles = useStyles();
  const palette = useCalPalette();
  return (
    <Tappable
      label={event.title}
      description={[formatWhen(event, now), event.location, event.meetingLink && 'Meet link attached']}
      onPress={onPress}
      style={({ pressed }) => [styles.card, pressed && { backgroundColor: palette.sel }]}
    >
      <Text style={styles.when}>{formatWhen(event, now)}</Text>
      <Text style={styles.title}>{event.title}</Text>
      {event.location && <Text style={styles.location}>{event.location}</Text>}
      {event.meetingLink && <IconLine icon={Video} text="Meet link attached" color={palette.link} size={14} />}
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: c.line,
    backgroundColor: c.raised,
  },
  when: { ...typography.note, color: c.muted },
  title: { ...typography.body, fontWeight: '700', color: c.text },
  location: { ...typography.detail, color: c.text2 },
}));
