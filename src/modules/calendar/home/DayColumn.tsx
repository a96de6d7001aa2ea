import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { besideLane } from '@/shared/basics/lanes';
import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { formatWeekday } from '../format';
import { layoutDay, PX_HOUR } from '../timeGrid';
import { EventChip } from './EventChip';

type Day = { isToday: boolean; style: StyleProp<ViewStyle> };

export function DayHead({ day, isToday, style }: Day & { day: Date }) {
  const styles = useStyles();
  return (
    <View style={[styles.head, isToday && styles.today, style]}>
      <Text style={styles.weekday}>{formatWeekday(day).toUpperCase()}</Text>
      <Text style={[styles.number, isToday && styles.todayNumber]}>{day.getDate()}</Text>
    </View>
  );
}

type Events = {
  events: CalendarEvent[];
  now: Date;
  selectedId: string | null;
  onSelect: (event: CalendarEvent) => void;
};

/** What takes the whole of a day. */
export function AllDayCell({ events, now, selectedId, onSelect, isToday, style }: Day & Events) {
  const styles = useStyles();
  return (
    <View style={[styles.allDay, isToday && styles.today, style]}>
      {events.map((event) => (
        <EventChip
          key={event.id}
          event={event}
          now={now}
          selected={event.id === selectedId}
          onPress={() => onSelect(event)}
          height={ALL_DAY_EVENT}
        />
      ))}
    </View>
  );
}

/** How high the row of the all-day events is. */
export const allDayHeight = (most: number) => most && most * (ALL_DAY_EVENT + spacing.xs) + spacing.xs;
const ALL_DAY_EVENT = 44;

type Column = {
  hours: { start: number; end: number };
  /** Whether the event shares its width, with room for a few letters only. */
  isNarrow: boolean;
};

/** The hours of one day with its events. Those of one time share the width. */
export function DayColumn({
  hours,
  isNarrow,
  events,
  now,
  selectedId,
  onSelect,
  isToday,
  style,
}: Day & Events & Column) {
  const styles = useStyles();
  return (
    <View style={[styles.column, isToday && styles.today, style]}>
      {Array.from({ length: hours.end - hours.start }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows are hours, which never change places.
        <View key={row} style={styles.hour} />
      ))}
      <View style={styles.lanes}>
        {layoutDay(events, hours.start, hours.end).map(({ event, top, height, compact, ...lane }) => (
          <EventChip
            key={event.id}
            event={event}
            now={now}
            selected={event.id === selectedId}
            compact={compact}
            narrow={isNarrow && lane.lanes > 1}
            height={height}
            onPress={() => onSelect(event)}
            style={[styles.event, { top, ...besideLane(lane) }]}
          />
        ))}
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { alignItems: 'center', justifyContent: 'center', gap: 2, height: 56 },
  today: { backgroundColor: c.todayCol },
  weekday: { fontSize: 11, fontWeight: '600', letterSpacing: 0.4, color: c.muted },
  number: { minWidth: 28, ...typography.body, lineHeight: 26, fontWeight: '600', textAlign: 'center', color: c.text },
  todayNumber: { borderRadius: 13, overflow: 'hidden', color: c.onAccent, backgroundColor: c.accent },
  allDay: { gap: spacing.xs, padding: spacing.xs, paddingBottom: 0 },
  column: { paddingTop: spacing.md, borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: c.line2 },
  hour: { height: PX_HOUR, borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: c.line2 },
  lanes: { position: 'absolute', top: spacing.md, left: 4, right: 4 },
  event: { position: 'absolute', marginRight: 4 },
}));
