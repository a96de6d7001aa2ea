import { StyleSheet, Text, View } from 'react-native';

import { type BookingService, type BookingStaffMember, priceOf } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { initials } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';

/** On small phones, too, the longest word of each column has room. */
const widths = StyleSheet.create({
  service: { flex: 1 },
  duration: { width: 66 },
  price: { width: 53 },
  status: { width: 47 },
});

export const COLUMNS = [
  ['SERVICE', widths.service],
  ['DURATION', widths.duration],
  ['PRICE', widths.price],
  ['STATUS', widths.status],
] as const;

type Props = { service: BookingService; staff: BookingStaffMember[]; onPress: () => void };

export function ServiceRow({ service, staff, onPress }: Props) {
  const styles = useStyles();
  const people = staff.filter(({ userId }) => service.staffIds.includes(userId));
  const facts = [`${service.durationMin} min`, priceOf(service), service.active ? 'Live' : 'Draft'] as const;
  return (
    <Tappable label={service.name} description={[...facts, ...people.map(({ name }) => name)]} onPress={onPress}>
      <BookingsCard>
        <View style={styles.row}>
          <View style={widths.service}>
            <Strong>{service.name}</Strong>
            <Muted>{people.map(({ name }) => initials(name)).join(' ') || '—'}</Muted>
          </View>
          <Text style={[styles.cell, widths.duration]}>{facts[0]}</Text>
          <Text style={[styles.cell, widths.price]}>{facts[1]}</Text>
          <Text style={[styles.cell, widths.status]}>{facts[2]}</Text>
        </View>
      </BookingsCard>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.xs },
  cell: { ...typography.detail, color: c.text },
}));
