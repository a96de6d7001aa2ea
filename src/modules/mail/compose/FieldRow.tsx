/*
 * Lays out the lines in the head of a letter: a label with a control beside it. InputRow builds on
 * FieldRow and puts a text input in that place, followed by whatever its caller wants behind the
 * text.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { useControlId } from '@/ui/forms/useControlId';

type Props = {
  label: string;
  /** Whether the control says the label by itself. */
  isSaid?: boolean;
  children: ReactNode;
};

/** A line of a mail's head: what it is, then the control. */
export function FieldRow({ label, isSaid, children }: Props) {
  const styles = useStyles();
  // When the control already carries the label, the visible one is hidden from screen readers,
  // which would otherwise read it twice.
  return (
    <View style={styles.row}>
      <Text aria-hidden={isSaid} style={styles.label}>
        {label}
      </Text>
      {children}
    </View>
  );
}

type InputProps = TextInputProps & {
  label: string;
  /** What stands behind the text. */
  children?: ReactNode;
};

export function InputRow({ label, children, testID, ...input }: InputProps) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  // The caller's props are spread last, so they override the defaults above them. The test ID and
  // children are taken out first: one goes through useControlId, the other belongs beside the
  // input, not in it.
  return (
    <FieldRow label={label} isSaid>
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor={muted}
        style={styles.input}
        testID={useControlId(testID)}
        aria-invalid={false} // A browser would call names and second addresses wrong.
        {...input}
      />
      {children}
    </FieldRow>
  );
}

/**
 * The zero outline width removes the ring that a browser draws around a focused input.
 */
const useStyles = paletteStyles((c) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line2,
  },
  label: { minWidth: 64, paddingRight: spacing.xs, ...typography.detail, color: c.muted },
  input: {
    flex: 1,
    minHeight: 44,
    paddingHorizontal: spacing.xs,
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...typography.body,
    color: c.text,
  },
}));
