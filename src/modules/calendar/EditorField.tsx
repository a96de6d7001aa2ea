import { TextInput, type TextInputProps } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

/** A text field of the editor under its label. */
export function EditorField({ label, ...input }: TextInputProps & { label: string }) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  return (
    <>
      <Kicker text={label} />
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor={muted}
        style={[styles.input, input.multiline && styles.tall]}
        {...input}
      />
    </>
  );
}

const useStyles = paletteStyles((c) => ({
  input: {
    minHeight: 44,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    fontSize: 16,
    color: c.text,
    backgroundColor: c.input,
  },
  tall: { minHeight: 112, textAlignVertical: 'top' },
}));
