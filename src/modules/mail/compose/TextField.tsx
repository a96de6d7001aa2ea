import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { TextInput } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';

type Props = {
  text: string;
  /** Whether the cursor begins above the text that stands there already. */
  startsAtTop: boolean;
  onType: (text: string) => void;
  onFocus: () => void;
};

/** What a person writes, as plain text. */
export function TextField({ text, startsAtTop, onType, onFocus }: Props) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  const field = useRef<TextInput>(null);
  const typed = useRef(text);
  const place = useRef({ start: 0, end: 0 });
  /** Where the cursor is held until the person moves it: a text that changes by itself would put it at its end. */
  const [held, setHeld] = useState<{ start: number; end: number }>();

  useLayoutEffect(() => {
    if (text !== typed.current) setHeld({ ...place.current });
    typed.current = text;
  }, [text]);
  useEffect(() => {
    if (!startsAtTop) return;
    const timer = setTimeout(() => field.current?.focus(), 80);
    return () => clearTimeout(timer);
  }, [startsAtTop]);

  return (
    <TextInput
      ref={field}
      accessibilityLabel="Message"
      placeholder="Write your message…"
      placeholderTextColor={muted}
      multiline
      scrollEnabled={false} // See Field for the reason.
      value={text}
      selection={held}
      onSelectionChange={({ nativeEvent: { selection } }) => {
        if (selection.start !== held?.start || selection.end !== held.end) setHeld(undefined);
        place.current = selection;
      }}
      onChangeText={(changed) => {
        typed.current = changed;
        setHeld(undefined);
        onType(changed);
      }}
      onFocus={onFocus}
      style={styles.text}
    />
  );
}

const useStyles = paletteStyles((c) => ({
  text: {
    minHeight: 200,
    paddingVertical: spacing.md,
    outlineStyle: 'solid',
    outlineWidth: 0,
    ...typography.body,
    lineHeight: 24,
    textAlignVertical: 'top',
    color: c.text,
  },
}));
