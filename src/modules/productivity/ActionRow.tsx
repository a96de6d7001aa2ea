import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing } from '@/theme/tokens';
import { Icon, type IconShape } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

export type ActionSheetItem = {
  id: string;
  label: string;
  icon: IconShape;
  onPress: () => void;
  destructive?: boolean;
  disabled?: boolean;
  separatorAfter?: boolean;
};

type Props = { item: ActionSheetItem; primaryColor: string; onPress: () => void };

export function ActionRow({ item, primaryColor, onPress }: Props) {
  const { label, icon, destructive = false, disabled = false, separatorAfter = false } = item;
  const shade = (usual: string) => (destructive ? colors.danger : disabled ? colors.muted : usual);
  return (
    <>
      <Tappable
        label={label}
        role="menuitem"
        disabled={disabled}
        onPress={onPress}
        style={({ pressed }) => [styles.row, pressed && styles.pressed, disabled && styles.disabled]}
      >
        <View style={[styles.tile, destructive && styles.danger]}>
          {!destructive && <View style={[styles.tint, { backgroundColor: primaryColor }]} />}
          <Icon icon={icon} color={shade(primaryColor)} />
        </View>
        <Text numberOfLines={1} style={[styles.label, { color: shade(colors.text) }]}>
          {label}
        </Text>
      </Tappable>
      {separatorAfter && <View style={styles.line} />}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 50, borderRadius: 10 },
  pressed: { backgroundColor: colors.background },
  disabled: { opacity: 0.45 },
  tile: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, borderRadius: 10 },
  tint: { ...StyleSheet.absoluteFill, borderRadius: 10, opacity: 0.08 },
  danger: { backgroundColor: '#FEE2E2' },
  label: { flex: 1, fontSize: 16, fontWeight: '500' },
  line: {
    height: StyleSheet.hairlineWidth,
    marginVertical: spacing.xs,
    marginLeft: 50,
    backgroundColor: colors.border,
  },
});
