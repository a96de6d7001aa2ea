import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { Tappable } from '@/ui/Tappable';

import { hasRealEnd, startOf, toneOf } from './events';
import { formatClock } from './format';
import { toneStyle } from './tones';

type Props = {
  event: CalendarEvent;
  now: Date;
  selected: boolean;
  /** Only the title: the event has no real end. */
  compact?: boolean;
  onPress: () => void;
  /** Where it stands, and how large. */
  style?: StyleProp<ViewStyle>;
};

/** An event on a time grid. */
export function EventChip({ event, now, selected, compact = false, onPress, style }: Props) {
  const palette = useCalPalette();
  const { color, ...box } = toneStyle(palette, toneOf(event, now));
  // Its border stands off, so that it shows around today's events, too.
  const ring = `0 0 0 2px ${palette.bg}, 0 0 0 4px ${palette.accent}`;
  return (
    <Tappable
      label={event.title}
      testID={`cal-event-${event.id}`}
      aria-selected={selected}
      onPress={onPress}
      style={[styles.chip, box, selected && { boxShadow: ring }, style]}
    >
      <Text numberOfLines={compact ? 3 : 2} style={[styles.title, { color }]}>
        {event.title}
      </Text>
      {!compact && hasRealEnd(event) && (
        <Text numberOfLines={1} style={[styles.time, { color }]}>
          {event.allDay ? 'All day' : formatClock(startOf(event))}
        </Text>
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  chip: {
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: 6,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  // In a short event the title gives way to the time.
  title: { flexShrink: 1, minHeight: 14, fontSize: 12, lineHeight: 14, fontWeight: '700' },
  time: { flexShrink: 0, fontSize: 10, lineHeight: 12 },
});
