import Info from 'lucide-react-native/icons/info';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { Tappable } from '@/ui/Tappable';

/** Opens and closes the sheet under the head of the calendar. */
export function DetailsButton({ label, open, onPress }: { label: string; open: boolean; onPress: () => void }) {
  const palette = useCalPalette();
  return (
    <Tappable
      label={`Show ${label}`}
      testID="calendar-details"
      aria-expanded={open}
      onPress={onPress}
      style={[styles.button, { borderColor: palette.line2, backgroundColor: open ? palette.sel : palette.panel }]}
    >
      <Icon icon={open ? X : Info} color={palette.text2} size={16} />
      <Text numberOfLines={1} style={{ fontSize: 13, fontWeight: '600', color: palette.text }}>
        {label}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 40,
    marginRight: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
  },
});
