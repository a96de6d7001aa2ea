import { useState } from 'react';
import { Text, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

import { useCalendarStore } from '../calendar.store';
import { dayKey, monthGridDays, sameDay, weekDays } from '../dates';
import { formatWeekday } from '../format';
import { DaysFrame } from './DaysFrame';
import { LegendSwatch } from './LegendSwatch';
import { MonthCell } from './MonthCell';

type Props = {
  anchor: Date;
  events: CalendarEvent[];
  now: Date;
  selectedId: string | null;
  onSelect: (event: CalendarEvent) => void;
};

/** The width of a day: seven fill a tablet that is held upright. */
const CELL = 117;

/** A month as six weeks. An event stands on each of its days. */
export function MonthBoard({ anchor, events, now, selectedId, onSelect }: Props) {
  const styles = useStyles();
  const days = monthGridDays(anchor);
  const weeks = [0, 1, 2, 3, 4, 5].map((week) => days.slice(week * 7, week * 7 + 7));
  const isLeafing = useCalendarStore((s) => s.isLeafing);
  /** The day that comes into view: the one that somebody has gone to, else today. */
  const day = isLeafing ? now : anchor;
  const ownWeek = weeks.findIndex((week) => week.some((one) => sameDay(one, day)));
  /** How far down each week ends. */
  const [ends, setEnds] = useState<Record<number, number>>({});

  return (
    <DaysFrame
      start={day.getDay() * CELL}
      inView={day.getMonth() === anchor.getMonth() ? ends[ownWeek] : 0}
      above={
        <View style={styles.legend}>
          <LegendSwatch tone="past" label="Past" />
          <LegendSwatch tone="today" label="Today" />
          <LegendSwatch tone="upcoming" label="Upcoming" />
        </View>
      }
      heads={weekDays(anchor).map((day) => (
        <Text key={dayKey(day)} style={styles.weekday}>
          {formatWeekday(day).toUpperCase()}
        </Text>
      ))}
    >
      {weeks.map((week, index) => (
        <View
          key={week[0]?.getTime()}
          onLayout={({ nativeEvent: { layout } }) => {
            if (layout.height) setEnds((before) => ({ ...before, [index]: layout.y + layout.height }));
          }}
          style={styles.week}
        >
          {week.map((day) => (
            <MonthCell
              key={dayKey(day)}
              day={day}
              isOutside={day.getMonth() !== anchor.getMonth()}
              events={events}
              now={now}
              selectedId={selectedId}
              onSelect={onSelect}
              style={{ flexGrow: 1, width: CELL, minHeight: CELL }}
            />
          ))}
        </View>
      ))}
    </DaysFrame>
  );
}

const useStyles = paletteStyles((c) => ({
  legend: { flexDirection: 'row', gap: spacing.lg, paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
  week: { flexDirection: 'row' },
  weekday: {
    flexGrow: 1,
    width: CELL,
    paddingBottom: 6,
    paddingLeft: 6,
    fontSize: 11,
    fontWeight: '600',
    color: c.muted,
  },
}));
