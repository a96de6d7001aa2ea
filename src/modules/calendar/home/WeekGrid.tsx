import { StyleSheet, Text, View } from 'react-native';

import { HOUR } from '@/shared/basics/durations';
import type { CalendarEvent } from '@/shared/calendar';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useIsSideways } from '@/ui/page/useIsSideways';

import { useCalendarStore, useIsKnown } from '../calendar.store';
import { dayKey, sameDay, startOfDay, weekDays } from '../dates';
import { goesOnInto, startOf } from '../events';
import { hourLabel } from '../format';
import { hourWindow, PX_HOUR } from '../timeGrid';
import { rangeForView } from '../views';
import { AllDayCell, allDayHeight, DayColumn, DayHead } from './DayColumn';
import { DaysFrame } from './DaysFrame';

type Props = {
  anchor: Date;
  events: CalendarEvent[];
  now: Date;
  selectedId: string | null;
  singleDay: boolean;
  onSelect: (event: CalendarEvent) => void;
};

/** The width of a day: seven stand beside the hours on a tablet that is held upright. */
const COLUMN = 109;

/** A day or a week as columns of hours. An event stands on the day on which it starts. */
export function WeekGrid({ anchor, events, now, selectedId, singleDay, onSelect }: Props) {
  const styles = useStyles();
  const days = (singleDay ? [startOfDay(anchor)] : weekDays(anchor)).map((day) => {
    const starting = events.filter((event) => sameDay(startOf(event), day));
    const about = { isToday: sameDay(day, now), style: singleDay ? styles.onlyDay : styles.day };
    return { key: dayKey(day), day, starting, allDay: starting.filter((event) => event.allDay), about };
  });
  const hours = hourWindow(days.flatMap(({ starting }) => starting));
  const view = singleDay ? 'day' : 'week';
  const isQuiet = useIsKnown(view, anchor) && hours.clipped && !goesOnInto(events, rangeForView(view, anchor));
  const most = Math.max(...days.map(({ allDay }) => allDay.length));
  const allDayRow = { height: allDayHeight(most) };
  /** The last hour in view: for a chosen time the hours that follow it, and for a day that is only leafed to its morning. */
  const next = (anchor.getTime() - startOfDay(anchor).getTime()) / HOUR + 2;
  const soon = Math.min(next, hours.end) - hours.start; // An event that is on its way brings further hours.
  const shown = { now, selectedId, onSelect };
  const isLeafing = useCalendarStore((s) => s.isLeafing);
  const today = days.findIndex(({ about }) => about.isToday);
  /** A week that people only leaf to is read from its beginning, and this one from today. */
  const first = isLeafing ? Math.max(0, today) : anchor.getDay();
  const allDayLabel = most > 0 && (
    <View style={[styles.allDay, allDayRow]}>
      <Text style={[styles.label, styles.allDayLabel]}>All day</Text>
    </View>
  );
  const allDay = most > 0 && (
    <View style={[styles.row, styles.allDay, allDayRow]}>
      {days.map(({ key, allDay, about }) => (
        <AllDayCell key={key} events={allDay} {...shown} {...about} />
      ))}
    </View>
  );
  /** Whether the events of whole days stay in view with their names. Many of them would leave the hours no room. */
  const stays = !useIsSideways() && most <= 2;

  return (
    <DaysFrame
      testID="cal-week-scroll"
      topic={days[0]?.key}
      start={singleDay ? 0 : first * COLUMN}
      inView={sameDay(anchor, now) || !isLeafing ? (stays ? 0 : allDayRow.height) + soon * PX_HOUR : 0}
      heads={
        <View style={styles.heads}>
          <View style={styles.row}>
            {days.map(({ key, day, about }) => (
              <DayHead key={key} day={day} {...about} />
            ))}
          </View>
          {stays && allDay}
        </View>
      }
      corner={stays && allDayLabel}
      hours={
        <>
          {!stays && allDayLabel}
          {Array.from({ length: hours.end - hours.start }, (_, row) => hours.start + row).map((hour) => (
            <Text key={hour} style={[styles.label, styles.hour]}>
              {hourLabel(hour)}
            </Text>
          ))}
        </>
      }
      below={
        isQuiet && (
          <Text style={styles.note}>
            Showing 8 AM to 6 PM. Earlier and later hours have no events this {singleDay ? 'day' : 'week'}.
          </Text>
        )
      }
    >
      {!stays && allDay}
      <View style={styles.row}>
        {days.map(({ key, starting, about }) => (
          <DayColumn key={key} events={starting} hours={hours} isNarrow={!singleDay} {...shown} {...about} />
        ))}
      </View>
    </DaysFrame>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row' },
  heads: { flexGrow: 1 },
  label: { paddingRight: spacing.sm, fontSize: 11, lineHeight: 14, textAlign: 'right', color: c.muted },
  // Each label sits on the line of its hour.
  hour: { height: PX_HOUR, top: spacing.md - 7 },
  day: { flexGrow: 1, width: COLUMN },
  onlyDay: { flexGrow: 1, minWidth: 260 },
  allDayLabel: { paddingTop: spacing.sm },
  allDay: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: c.line2 },
  note: { padding: spacing.lg, ...typography.note, lineHeight: 18, color: c.muted },
}));
