import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { Tappable } from '@/ui/Tappable';

type Props = {
  label: string;
  /** What the chip chooses, where its label does not say so. */
  chooses?: string;
  /** The colours of a chosen chip. */
  tone?: { bg: string; fg: string; border: string };
  /** Whether the menu is open that the chip opens. */
  isOpen?: boolean;
  disabled: boolean;
  onPress?: () => void;
};

/** One of the many things to do with a ticket: it takes little room. */
export function RoundChip({ label, chooses, tone, isOpen, disabled, onPress = () => {} }: Props) {
  const { line2, panel, text2, sel } = useCalPalette();
  return (
    <Tappable
      label={label}
      description={chooses ? [chooses] : undefined}
      aria-selected={tone ? true : chooses && isOpen === undefined ? false : undefined}
      aria-expanded={isOpen}
      disabled={disabled}
      onPress={onPress}
      hitSlop={4}
      style={{
        justifyContent: 'center',
        minHeight: 36,
        paddingHorizontal: 12,
        borderRadius: 18,
        borderWidth: 1,
        borderColor: tone?.border ?? line2,
        backgroundColor: tone?.bg ?? (isOpen ? sel : panel),
        opacity: disabled ? 0.5 : 1,
      }}
    >
      <Text style={{ fontSize: 13, fontWeight: tone ? '700' : '500', color: tone?.fg ?? text2 }}>{label}</Text>
    </Tappable>
  );
}
