import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { sameDay } from '../dates';
import { eventsOnDay, startOf, toneOf } from '../events';
import { formatClock, formatShortDay, formatWhen } from '../format';
import { selectedRing, toneStyle } from './tones';

type Props = {
  day: Date;
  /** Whether the day belongs to the month before or after. */
  isOutside: boolean;
  events: CalendarEvent[];
  now: Date;
  selectedId: string | null;
  onSelect: (event: CalendarEvent) => void;
  style: StyleProp<ViewStyle>;
};

/** A day of the month board, with room for three events. */
export function MonthCell({ day, isOutside, events, now, selectedId, onSelect, style }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  const isToday = sameDay(day, now);
  return (
    <View style={[styles.cell, isToday && styles.today, style]}>
      <Text style={[styles.number, isOutside && styles.outside, isToday && styles.todayNumber]}>
        {day.getDate() === 1 ? formatShortDay(day) : day.getDate()}
      </Text>
      {eventsOnDay(events, day)
        .slice(0, 3)
        .map((event) => {
          const { color, ...box } = toneStyle(palette, toneOf(event, now));
          return (
            <Tappable
              key={event.id}
              label={event.title}
              description={[formatWhen(event, now)]}
              testID={`cal-event-${event.id}`}
              aria-selected={event.id === selectedId || undefined}
              onPress={() => onSelect(event)}
              style={[styles.event, box, event.id === selectedId && selectedRing(palette)]}
            >
              <Text style={[styles.time, { color }]}>{event.allDay ? 'All day' : formatClock(startOf(event))}</Text>
              <Text numberOfLines={2} style={[styles.title, { color }]}>
                {event.title}
              </Text>
            </Tappable>
          );
        })}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  cell: {
    gap: 3,
    padding: 4,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderColor: c.line2,
    backgroundColor: c.card,
  },
  today: { backgroundColor: c.todayCol },
  number: { paddingLeft: 2, ...typography.note, fontWeight: '700', color: c.text },
  outside: { color: c.muted },
  todayNumber: { color: c.link },
  event: { paddingHorizontal: 5, paddingVertical: 2, borderRadius: 5, borderWidth: 1 },
  time: { fontSize: 10, lineHeight: 12 },
  title: { ...typography.caption, lineHeight: 14, fontWeight: '600' },
}));
