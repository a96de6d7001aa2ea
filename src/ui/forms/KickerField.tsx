/*
 * Puts a visible label over a `PlainField` and hides it from screen readers, since the field bears
 * the same text as its name. Callers can override the capitals at sentence starts.
 */
import { View } from 'react-native';

import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

import type { FieldProps } from './Field';
import { PlainField } from './PlainField';

type Props = Omit<FieldProps, 'accessibilityLabel'> & { label: string };

/** A text input under its label in capitals. */
export const KickerField = ({ label, ...field }: Props) => (
  <View style={{ gap: spacing.sm }}>
    <View aria-hidden>
      <Kicker text={label} />
    </View>
    <PlainField accessibilityLabel={label} autoCapitalize="sentences" {...field} />
  </View>
);
