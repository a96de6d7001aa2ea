import { Text } from 'react-native';

import { typography } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

type Props = {
  icon: IconShape;
  label: string;
  onPress: () => void;
  color?: string;
  iconColor?: string;
  filled?: boolean;
  disabled?: boolean;
};

/** A control above the call, which is dark in both appearances. */
export const CallChip = ({ icon, label, onPress, color = '#ffffff', iconColor, filled, disabled }: Props) => (
  <Tappable
    label={label}
    disabled={disabled}
    hitSlop={4}
    onPress={onPress}
    style={({ pressed }) => ({
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      height: 36,
      paddingHorizontal: 12,
      borderRadius: 18,
      backgroundColor: '#1b2547',
      opacity: pressed || disabled ? 0.6 : 1,
    })}
  >
    <Icon icon={icon} color={iconColor ?? color} size={16} filled={filled} />
    <Text style={{ ...typography.detail, fontWeight: '600', color }}>{label}</Text>
  </Tappable>
);
