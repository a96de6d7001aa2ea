import { Text } from 'react-native';

import type { BookingSlot } from '@/shared/bookings';
import { useCalPalette } from '@/theme/appearance.store';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { clock } from '../format';

type Props = { slot: BookingSlot; selected: boolean; onPress: () => void };

export function SlotButton({ slot: { startAt, staffName }, selected, onPress }: Props) {
  const { line, panel, text } = useCalPalette();
  return (
    <Tappable
      label={`${clock(startAt)}, ${staffName}`}
      aria-selected={selected}
      onPress={onPress}
      style={{
        width: '47%',
        minHeight: 40,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: 10,
        borderWidth: 1,
        borderColor: line,
        backgroundColor: selected ? GOLD : panel,
      }}
    >
      <Text style={{ ...typography.detail, fontWeight: '700', color: selected ? ON_GOLD : text }}>
        {clock(startAt)}
      </Text>
    </Tappable>
  );
}
