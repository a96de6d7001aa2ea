import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { colors, spacing } from '@/theme/tokens';

import { Logo } from './BrandLogo';

/** Says under an organisation's brand whose product it is. */
export const PoweredByFooter = ({ compact = false, style }: { compact?: boolean; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.row, compact && styles.compact, style]}>
    <Text style={styles.text}>Powered by</Text>
    <Logo height={compact ? 16 : 18} />
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    paddingVertical: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  compact: { paddingBottom: 0 },
  text: { fontSize: 11, letterSpacing: 0.3, color: colors.muted },
});
