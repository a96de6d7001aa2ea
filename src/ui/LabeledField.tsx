import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import type { FieldProps } from './Field';
import { PlainField } from './PlainField';

type Props = Omit<FieldProps, 'accessibilityLabel'> & {
  label: string;
  /** How to fill it in, or what it means as it is. */
  hint?: string;
};

/** A text input under its label. */
export function LabeledField({ label, hint, ...field }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{label}</Text>
      <PlainField accessibilityLabel={label} {...field} />
      {hint && <Text style={styles.hint}>{hint}</Text>}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.xs },
  label: { ...typography.label, color: c.text2 },
  hint: { ...typography.caption, color: c.muted },
}));
