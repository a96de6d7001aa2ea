import { StyleSheet, Text, View } from 'react-native';

import { type BookingService, type BookingStaffMember, priceOf } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { initials } from '../format';
import { BookingsCard, Muted, Strong } from '../kit';

const widths = StyleSheet.create({ wide: { flex: 2 }, plain: { flex: 1 }, status: { width: 52 } });

export const COLUMNS = [
  ['SERVICE', widths.wide],
  ['DURATION', widths.plain],
  ['PRICE', widths.plain],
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
          <View style={widths.wide}>
            <Strong>{service.name}</Strong>
            <Muted>{people.map(({ name }) => initials(name)).join(' ') || '—'}</Muted>
          </View>
          <Text style={[styles.cell, widths.plain]}>{facts[0]}</Text>
          <Text style={[styles.cell, widths.plain]}>{facts[1]}</Text>
          <Text style={[styles.cell, widths.status]}>{facts[2]}</Text>
        </View>
      </BookingsCard>
    </Tappable>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.sm },
  cell: { ...typography.detail, color: c.text },
}));
