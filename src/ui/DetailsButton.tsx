import Info from 'lucide-react-native/icons/info';
import X from 'lucide-react-native/icons/x';
import { StyleSheet, Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';

import { Icon } from './Icon';
import { Tappable } from './Tappable';

type Props = {
  label: string;
  /** The words for screen readers in place of the label. */
  spoken?: string;
  open: boolean;
  onPress: () => void;
  testID: string;
};

/** A button in the head of a screen that opens and closes the details over the rest of it. */
export function DetailsButton({ label, spoken = label, open, onPress, testID }: Props) {
  const palette = useCalPalette();
  return (
    <Tappable
      label={spoken}
      testID={testID}
      aria-expanded={open}
      onPress={onPress}
      style={[
        styles.button,
        { borderColor: open ? palette.accent : palette.line2, backgroundColor: open ? palette.sel : palette.panel },
      ]}
    >
      <Icon icon={open ? X : Info} color={palette.text2} size={16} />
      <Text numberOfLines={1} style={{ ...typography.label, color: palette.text }}>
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
    minHeight: 44,
    marginRight: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
  },
});
