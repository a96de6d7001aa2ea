import { Text, useWindowDimensions, View } from 'react-native';

import { type BookingService, type BookingStaffMember, priceOf } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { initials } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';

/** Longer amounts are written smaller: broken in two, they would be read as two. */
const MOST_DIGITS = 7;

/** Each column has room for its longest word. Where letters are large, the others stand below the first one. */
export function useColumns() {
  const { fontScale } = useWindowDimensions();
  const [service, duration, price, status] = [112, 66, 58, 47].map((width) => width * fontScale);
  return {
    SERVICE: { flex: 1, minWidth: service },
    DURATION: { width: duration },
    PRICE: { width: price },
    STATUS: { width: status },
  };
}

type Props = { service: BookingService; staff: BookingStaffMember[]; onPress: () => void };

export function ServiceRow({ service, staff, onPress }: Props) {
  const styles = useStyles();
  const columns = useColumns();
  const people = staff.filter(({ userId }) => service.staffIds.includes(userId));
  const facts = [`${service.durationMin} min`, priceOf(service), service.active ? 'Live' : 'Draft'] as const;
  const longest = Math.max(...facts[1].split(' ').map(({ length }) => length));
  return (
    <Tappable label={service.name} description={[...facts, ...people.map(({ name }) => name)]} onPress={onPress}>
      <BookingsCard>
        <View style={styles.row}>
          <View style={columns.SERVICE}>
            <Strong>{service.name}</Strong>
            <Muted>{people.map(({ name }) => initials(name)).join(' ') || '—'}</Muted>
          </View>
          <Text style={[styles.cell, columns.DURATION]}>{facts[0]}</Text>
          <Text style={[styles.cell, columns.PRICE, longest > MOST_DIGITS && styles.long]}>{facts[1]}</Text>
          <Text style={[styles.cell, columns.STATUS]}>{facts[2]}</Text>
        </View>
      </BookingsCard>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.xs },
  cell: { ...typography.detail, color: c.text },
  long: { fontSize: 10 },
}));
