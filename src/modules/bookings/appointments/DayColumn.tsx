import { Text, View } from 'react-native';

import { useFontScale } from '@/platform/useFontScale';
import { formatDate } from '@/shared/basics/days';
import type { BookingAppointment, BookingWeek } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { clock, when } from '../format';
import { GRID_HOURS, HOUR_HEIGHT, placed } from './grid';

type Props = {
  day: Date;
  width: number;
  appointments: BookingAppointment[];
  blocked: BookingWeek['blocked'];
  onChoose: (appointment: BookingAppointment) => void;
};

export function DayColumn({ day, width, appointments, blocked, onChoose }: Props) {
  const styles = useStyles();
  const fontScale = useFontScale();
  const linesIn = (height: number) => Math.floor((height - 8) / (14 * fontScale));
  return (
    <View style={{ flexGrow: 1, width }}>
      <Text style={styles.head}>{formatDate(day, { weekday: 'short', day: 'numeric' })}</Text>
      <View style={styles.body}>
        {/* Appointments lie over blocked times: those of others can be read, whoever is busy meanwhile. */}
        {placed(blocked, day).map(({ item, where }) => (
          <View
            key={`${item.staffId} ${item.startAt}`}
            role="img"
            aria-label={`${item.label}, ${clock(item.startAt)} to ${clock(item.endAt)}`}
            style={[styles.block, where, styles.blocked]}
          >
            <Text numberOfLines={2} style={styles.label}>
              {item.label}
            </Text>
          </View>
        ))}
        {placed(appointments, day).map(({ item, where }) => (
          <Tappable
            key={item.id}
            label={`${item.serviceName}, ${item.guestName}`}
            description={[when(item.startAt), item.staffName]}
            onPress={() => onChoose(item)}
            style={[styles.block, where, { backgroundColor: item.color || GOLD }]}
          >
            <Text numberOfLines={linesIn(where.height) > 2 ? 2 : 1} style={styles.service}>
              {item.serviceName}
            </Text>
            {linesIn(where.height) > 1 && (
              <Text numberOfLines={1} style={styles.guest}>
                {item.guestName}
              </Text>
            )}
          </Tappable>
        ))}
      </View>
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { ...typography.label, height: 36, lineHeight: 36, textAlign: 'center', color: c.text },
  body: { height: GRID_HOURS.length * HOUR_HEIGHT, borderLeftWidth: 1, borderLeftColor: c.line },
  block: { position: 'absolute', marginHorizontal: 2, padding: 4, borderRadius: 8, overflow: 'hidden' },
  service: { fontSize: 11, fontWeight: '700', color: ON_GOLD },
  guest: { fontSize: 10, color: ON_GOLD },
  blocked: { backgroundColor: c.line },
  label: { fontSize: 10, fontWeight: '700', color: c.text },
}));
