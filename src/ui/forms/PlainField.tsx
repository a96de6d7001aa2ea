/*
 * Dresses `Field` in the colours of the current palette.
 */
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';

import { Field, type FieldProps } from './Field';

/** A text input of the feature screens, in both appearances. */
export function PlainField({ style, ...field }: FieldProps) {
  const styles = useStyles();
  const { muted, tones } = useCalPalette();
  // What the caller passes comes last, so its style and its placeholder or error colour win over
  // those of the palette.
  return <Field placeholderTextColor={muted} errorColor={tones.bad.fg} style={[styles.input, style]} {...field} />;
}

const useStyles = paletteStyles((c) => ({
  input: { borderColor: c.line2, backgroundColor: c.input, color: c.text },
}));
