/*
 * Lays out a label on the left and its value on the right, as the billing cards use it.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

export function Fact({ label, value }: { label: string; value: string }) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

/**
 * The automatic left margin keeps the value at the right edge even when it wraps below the label,
 * and flexShrink lets a long one break.
 */
const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: spacing.lg },
  label: { ...typography.detail, lineHeight: 20, color: c.text2 },
  value: {
    ...typography.detail,
    lineHeight: 20,
    flexShrink: 1,
    marginLeft: 'auto',
    fontWeight: '600',
    textAlign: 'right',
    color: c.text,
  },
}));
