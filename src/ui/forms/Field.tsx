import type { Ref } from 'react';
import { StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';

import { useAutoFocus } from '@/platform/keys/autoFocus';
import { colors, spacing, typography } from '@/theme/tokens';

import { useControlId } from './useControlId';

export type FieldProps = TextInputProps & {
  ref?: Ref<TextInput>;
  accessibilityLabel: string;
  /** Why the content is refused. */
  error?: string | null;
  errorColor?: string;
  /**
   * The longest text. A longer one stays and is refused with a reason: a limit of the phone's own would drop the end of
   * a long paste without a word.
   */
  maxLength?: number;
};

/** A text input in the shell's colours. */
export function Field({ style, testID, submitBehavior, autoFocus, maxLength = Infinity, ...props }: FieldProps) {
  const { error: fault, errorColor = colors.danger, ...input } = props;
  const { autoCapitalize = 'none', multiline = false, value = '' } = input;
  const error = fault || (value.trim().length > maxLength && `Use at most ${maxLength} characters`);
  return (
    <View style={styles.field}>
      <TextInput
        placeholderTextColor="#94A3B8"
        autoCapitalize={autoCapitalize}
        autoCorrect={autoCapitalize !== 'none'} // An address, a code or a search is meant as it is typed.
        scrollEnabled={!multiline} // iOS leaves a field that scrolls by itself behind the keyboard.
        style={[styles.input, multiline && styles.long, error && styles.faulty, style]}
        testID={useControlId(testID)}
        {...useAutoFocus(autoFocus)}
        aria-invalid={Boolean(error)} // A browser would call half an address wrong, and any without "https://".
        submitBehavior={submitBehavior}
        blurOnSubmit={submitBehavior && submitBehavior === 'blurAndSubmit'} // Browsers go by this older property.
        {...input}
      />
      {error && (
        <Text role="alert" style={{ ...typography.note, color: errorColor }}>
          {error}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { gap: spacing.xs },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: colors.background,
    ...typography.body,
    color: colors.text,
  },
  long: { textAlignVertical: 'top' },
  faulty: { borderColor: '#FCA5A5' },
});
