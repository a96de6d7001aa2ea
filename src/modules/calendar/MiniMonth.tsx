import { Text, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { dayKey, monthGridDays, sameDay } from './dates';
import { startOf } from './events';
import { formatFullDay } from './format';

type Props = { anchor: Date; events: CalendarEvent[]; now: Date; onPick: (day: Date) => void };

/** The days of a month, with a dot where something starts. */
export function MiniMonth({ anchor, events, now, onPick }: Props) {
  const styles = useStyles();
  const busy = new Set(events.map((event) => dayKey(startOf(event))));
  return (
    <View style={styles.month} {...choicesKeys(7)}>
      {[...'SMTWTFS'].map((letter, weekday) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two weekdays share a letter, and none changes places.
        <Text key={weekday} aria-hidden style={[styles.cell, styles.weekday]}>
          {letter}
        </Text>
      ))}
      {monthGridDays(anchor).map((day) => {
        const isToday = sameDay(day, now);
        const isOutside = day.getMonth() !== anchor.getMonth();
        return (
          <Tappable
            key={dayKey(day)}
            label={formatFullDay(day)}
            description={[isToday && 'Today', busy.has(dayKey(day)) && 'Has events']}
            {...choiceKeys(sameDay(day, anchor))}
            onPress={() => onPick(day)}
            style={styles.cell}
          >
            <View style={[styles.day, isToday && styles.today]}>
              <Text style={[styles.number, isOutside && styles.outside, isToday && styles.todayNumber]}>
                {day.getDate()}
              </Text>
              <View style={[styles.dot, busy.has(dayKey(day)) && (isToday ? styles.todayDot : styles.busy)]} />
            </View>
          </Tappable>
        );
      })}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  month: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: `${100 / 7}%`, alignItems: 'center' },
  weekday: { paddingVertical: 6, ...typography.caption, fontWeight: '600', textAlign: 'center', color: c.muted },
  day: { alignItems: 'center', justifyContent: 'center', gap: 2, width: 36, height: 42, margin: 1, borderRadius: 10 },
  today: { backgroundColor: c.accent },
  number: { ...typography.detail, lineHeight: 18, color: c.text },
  outside: { color: c.muted },
  todayNumber: { fontWeight: '700', color: c.onAccent },
  dot: { width: 5, height: 5, borderRadius: 3 },
  busy: { backgroundColor: c.accent },
  todayDot: { backgroundColor: c.onAccent },
}));
