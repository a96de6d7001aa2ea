import { type ComponentProps, useId } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { KickerField } from '@/ui/forms/KickerField';
import { TextLink } from '@/ui/TextLink';

/** Deletes what the page is about, from the place below all else. */
export const DeleteLink = (props: ComponentProps<typeof TextLink>) => (
  <View style={{ alignItems: 'center' }}>
    <TextLink danger {...props} />
  </View>
);

/** A text input under its label, with a word of help below. */
export function Field({ hint, ...field }: ComponentProps<typeof KickerField> & { hint?: string }) {
  const hintId = useId();
  const isCode = field.keyboardType === 'email-address' || field.keyboardType === 'url';
  return (
    <View style={{ gap: spacing.xs }}>
      <KickerField
        aria-describedby={hint && hintId}
        {...(isCode && { autoCapitalize: 'none' })}
        {...field}
        style={[field.multiline && { minHeight: 96 }, field.style]}
      />
      {hint && <Note id={hintId} text={hint} />}
    </View>
  );
}

/** A quiet sentence beside what it explains. */
export const Note = ({ id, text }: { id?: string; text: string }) => (
  <Text id={id} style={useStyles().note}>
    {text}
  </Text>
);

const useStyles = paletteStyles((c) => ({
  note: { ...typography.note, lineHeight: 19, color: c.text2 },
}));
