import { useId } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

import type { FieldProps } from './Field';
import { PlainField } from './PlainField';

type Props = Omit<FieldProps, 'accessibilityLabel'> & {
  label: string;
  /** A hint on how to fill the field in, or on what it means as it is. */
  hint?: string;
};

/** A text input under its label, which screen readers say once, with the field. */
export function LabeledField({ label, hint, ...field }: Props) {
  const styles = useStyles();
  const hintId = useId();
  return (
    <View style={styles.field}>
      <Text aria-hidden style={styles.label}>
        {label}
      </Text>
      <PlainField accessibilityLabel={label} aria-describedby={hint && hintId} {...field} />
      {hint && (
        <Text id={hintId} style={styles.hint}>
          {hint}
        </Text>
      )}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: { gap: spacing.xs },
  label: { ...typography.label, color: c.text2 },
  hint: { ...typography.caption, color: c.muted },
}));
