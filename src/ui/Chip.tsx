import { Text } from 'react-native';

import { choiceKeys } from '@/platform/keys/arrowKeys';
import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

import { Icon, type IconShape } from './Icon';
import { Tappable } from './Tappable';

type Props = {
  label: string;
  /** Whether the chip is the chosen one. Without it, the chip does something and can't be chosen. */
  selected?: boolean;
  /** Whether the label itself changes with the choice: "Draft, not pressed" would be heard as "published". */
  saysChoice?: boolean;
  onPress: () => void;
  /** An icon before the label. */
  icon?: IconShape;
  /** Whether the chosen chip is framed in place of filled, for screens with several rows of chips. */
  framed?: boolean;
  /** The ground of the chosen chip, where it is not the accent. Its label is white then. */
  color?: string;
  /** Whether Tab leads to this chip, where a row of many is one stop. */
  isStop?: boolean;
  testID?: string;
};

/** One of several things to choose from that stand side by side, such as a filter. <SideBySide> can name what they choose. */
export function Chip({
  label,
  selected,
  saysChoice = false,
  onPress,
  icon,
  framed = false,
  color,
  isStop,
  testID,
}: Props) {
  const palette = useCalPalette();
  const chosen = framed
    ? { ground: palette.sel, ink: palette.text }
    : { ground: color ?? palette.accent, ink: color ? '#ffffff' : palette.onAccent };
  const ink = selected ? chosen.ink : palette.text2;
  return (
    <Tappable
      label={label}
      aria-selected={saysChoice ? undefined : selected}
      testID={testID}
      {...(isStop !== undefined && choiceKeys(isStop))}
      onPress={onPress}
      hitSlop={4}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: 6,
        maxWidth: '100%',
        minHeight: 36,
        paddingHorizontal: 14,
        borderRadius: 18,
        borderWidth: 1,
        borderColor: selected ? (color ?? palette.accent) : palette.line2,
        backgroundColor: selected ? chosen.ground : undefined,
      }}
    >
      {icon && <Icon icon={icon} color={ink} size={14} />}
      <Text
        numberOfLines={1}
        style={{ ...typography.note, flexShrink: 1, fontWeight: selected ? '700' : '500', color: ink }}
      >
        {label}
      </Text>
    </Tappable>
  );
}
