import { Text, View } from 'react-native';

import type { BookingService } from '@/shared/bookings';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { AccentButton } from '@/ui/AccentButton';

import { ErrorText, Muted } from '../kit';
import { useOffer } from '../useOffer';
import { useOpened } from '../useOpened';
import { ServiceEditor } from './ServiceEditor';
import { ServiceRow, useColumns } from './ServiceRow';

export function ServicesSection() {
  const styles = useStyles();
  const columns = useColumns();
  const { services, staff, isLoaded, error, reload } = useOffer();
  const { opened: edited, open, close, onChange } = useOpened<BookingService>(services);
  return (
    <>
      <Muted>Duration, price, deposit, location, and who can deliver it.</Muted>
      <AccentButton compact title="New service" onPress={() => open('new')} />
      <ErrorText loadError={error} />
      {services.length > 0 && (
        <View aria-hidden style={styles.head}>
          {Object.entries(columns).map(([title, width]) => (
            <Text key={title} style={[styles.column, width]}>
              {title}
            </Text>
          ))}
        </View>
      )}
      {services.map((service) => (
        <ServiceRow key={service.id} service={service} staff={staff} onPress={() => open(service)} />
      ))}
      {isLoaded && services.length === 0 && !edited && <Muted>No services yet.</Muted>}
      {edited && (
        <ServiceEditor
          key={edited === 'new' ? edited : edited.id}
          service={edited === 'new' ? undefined : edited}
          staff={staff}
          onChange={onChange}
          onSaved={() => reload().then(close)}
          onClose={close}
        />
      )}
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    marginBottom: -spacing.sm,
  },
  column: { ...typography.caption, fontSize: 11, fontWeight: '700', color: c.muted },
}));
