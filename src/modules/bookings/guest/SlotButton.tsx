/*
 * Draws one free time as a pressable tile, narrow enough for two to stand side by side. It holds
 * no state of its own: TimeStep works out which slot is selected and which one takes the Tab stop,
 * and a press goes straight back through onPress.
 */
import { Text } from 'react-native';

import { choiceKeys } from '@/platform/keys/arrowKeys';
import type { BookingSlot } from '@/shared/bookings';
import { useCalPalette } from '@/theme/appearance.store';
import { GOLD, ON_GOLD } from '@/theme/palettes';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { clock } from '../format';

type Props = {
  slot: BookingSlot;
  /** Whether the button names the person, where guests choose between several. */
  isNamed: boolean;
  selected: boolean;
  /** Whether Tab leads to this button. */
  isStop: boolean;
  onPress: () => void;
};

/**
 * The label for screen readers names the colleague in any case, while isNamed governs just the
 * visible second line.
 */
export function SlotButton({ slot: { startAt, staffName }, isNamed, selected, isStop, onPress }: Props) {
  // Apart from the border, these colours serve the unselected look: once selected, both texts turn
  // ON_GOLD to stay readable on the GOLD background.
  const { line, panel, text, text2 } = useCalPalette();
  return (
    <Tappable
      label={`${clock(startAt)}, ${staffName}`}
      aria-selected={selected}
      {...choiceKeys(isStop)}
      onPress={onPress}
      style={{
        width: '47%',
        minHeight: 40,
        padding: 4,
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
      {isNamed && (
        <Text numberOfLines={1} style={{ ...typography.caption, color: selected ? ON_GOLD : text2 }}>
          {staffName}
        </Text>
      )}
    </Tappable>
  );
}
