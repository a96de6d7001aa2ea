import { useRef } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { useFontScale } from '@/platform/useFontScale';
import type { BookingAppointment, BookingWeek } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { useToday } from '@/ui/loading/useToday';

import { hourLabel, sameDay } from '../format';
import { DayColumn } from './DayColumn';
import { GRID_HOURS, HOUR_HEIGHT, placed } from './grid';

type Props = {
  days: Date[];
  appointments: BookingAppointment[];
  blocked: BookingWeek['blocked'];
  onChoose: (appointment: BookingAppointment) => void;
};

/** The least width of an appointment beside others: a finger hits it, and its first word can be read. */
const LANE = 64;

/** The hours of several days side by side. It opens at today, and the names of the hours stay in view. */
export function HourGrid({ days, ...column }: Props) {
  const styles = useStyles();
  const fontScale = useFontScale();
  const scroller = useRef<ScrollView>(null);
  const widthOf = (day: Date) => {
    const lanes = placed(column.appointments, day).map((one) => one.lanes);
    return Math.max(days.length === 1 ? 260 : 118, ...lanes.map((count) => count * LANE * fontScale));
  };
  const now = useToday();
  const today = days.findIndex((day) => sameDay(day, now));
  const before = days.slice(0, Math.max(0, today)).reduce((sum, day) => sum + widthOf(day), 0);
  const showToday = () => scroller.current?.scrollTo({ x: before, animated: false });
  return (
    <View style={styles.grid}>
      {/* Each appointment says its time. */}
      <View aria-hidden style={[styles.hours, { width: 42 * fontScale }]}>
        {GRID_HOURS.map((hour) => (
          <Text key={hour} style={styles.hour}>
            {hourLabel(hour)}
          </Text>
        ))}
      </View>
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        onContentSizeChange={showToday}
        contentContainerStyle={{ flexGrow: 1 }}
      >
        {days.map((day) => (
          <DayColumn key={day.getTime()} day={day} width={widthOf(day)} {...column} />
        ))}
      </ScrollView>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  grid: { flexDirection: 'row' },
  hours: { paddingTop: 36 },
  hour: { ...typography.caption, height: HOUR_HEIGHT, fontSize: 11, color: c.muted },
}));
