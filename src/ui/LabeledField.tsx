import { Text, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import { Field, type FieldProps } from './Field';

/** A text input of the feature screens under its label, in both appearances. */
export function LabeledField({ label, style, ...field }: Omit<FieldProps, 'accessibilityLabel'> & { label: string }) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <Field accessibilityLabel={label} placeholderTextColor={muted} style={[styles.input, style]} {...field} />
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.xs },
  label: { ...typography.label, color: c.text2 },
  input: { borderColor: c.line2, backgroundColor: c.input, color: c.text },
}));
