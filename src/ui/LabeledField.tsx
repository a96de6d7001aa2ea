import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import type { FieldProps } from './Field';
import { PlainField } from './PlainField';

/** A text input under its label. */
export function LabeledField({ label, ...field }: Omit<FieldProps, 'accessibilityLabel'> & { label: string }) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <PlainField accessibilityLabel={label} {...field} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.xs },
  label: { ...typography.label, color: c.text2 },
}));
