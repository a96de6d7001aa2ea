import { ScrollView, Text, View } from 'react-native';

import type { BookingAppointment, BookingWeek } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';

import { hourLabel } from '../format';
import { DayColumn } from './DayColumn';
import { GRID_HOURS, HOUR_HEIGHT } from './grid';

type Props = {
  days: Date[];
  appointments: BookingAppointment[];
  blocked: BookingWeek['blocked'];
  onChoose: (appointment: BookingAppointment) => void;
};

/** Days side by side, hour by hour. */
export function HourGrid({ days, ...column }: Props) {
  const styles = useStyles();
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <View style={styles.hours}>
        {GRID_HOURS.map((hour) => (
          <Text key={hour} style={styles.hour}>
            {hourLabel(hour)}
          </Text>
        ))}
      </View>
      {days.map((day) => (
        <DayColumn key={day.getTime()} day={day} width={days.length === 1 ? 260 : 118} {...column} />
      ))}
    </ScrollView>
  );
}

const useStyles = paletteStyles((c) => ({
  hours: { width: 42, paddingTop: 36 },
  hour: { ...typography.caption, height: HOUR_HEIGHT, fontSize: 11, color: c.muted },
}));
