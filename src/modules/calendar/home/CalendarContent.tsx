import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { CalendarEvent } from '@/shared/calendar';
import { useCalPalette } from '@/theme/appearance.store';
import { useSettled } from '@/ui/loading/useSettled';
import { Covered } from '@/ui/page/Covered';

import { useCalendarStore } from '../calendar.store';
import { MonthBoard } from './MonthBoard';
import { ScheduleList } from './ScheduleList';
import { WeekGrid } from './WeekGrid';

type Props = { selectedId: string | null; onSelect: (event: CalendarEvent) => void };

/** The days of the view with their events, or a spinner until they have come. */
export function CalendarContent({ selectedId, onSelect }: Props) {
  const { accent } = useCalPalette();
  const mode = useCalendarStore((s) => s.mode);
  const anchor = useCalendarStore((s) => s.anchor);
  const events = useCalendarStore((s) => s.events);
  const now = useCalendarStore((s) => s.now);
  const loading = useCalendarStore((s) => s.loading);
  const refreshing = useCalendarStore((s) => s.refreshing);
  // A spinner comes only for slow answers: else each step through the days would flicker.
  const isSlow = useSettled(loading, 400);
  const isWaiting = loading && isSlow && !refreshing;

  const days = { anchor, events, now, selectedId, onSelect };
  return (
    <View style={styles.frame}>
      <Covered covered={isWaiting} style={styles.frame}>
        {mode === 'schedule' && <ScheduleList onSelect={onSelect} />}
        {mode === 'month' && <MonthBoard {...days} />}
        {(mode === 'day' || mode === 'week') && <WeekGrid {...days} singleDay={mode === 'day'} />}
      </Covered>
      {isWaiting && <ActivityIndicator size="large" color={accent} style={StyleSheet.absoluteFill} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
});
