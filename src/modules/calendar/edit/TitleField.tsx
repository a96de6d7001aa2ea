import { Keyboard, StyleSheet, TextInput } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

import type { DraftProps } from './draft';

/** A long title fills several lines, but has no line breaks. */
export function TitleField({ draft, change }: DraftProps) {
  const styles = useStyles();
  const { muted } = useCalPalette();
  return (
    <TextInput
      accessibilityLabel="Event title"
      placeholder="Event title"
      placeholderTextColor={muted}
      multiline
      blurOnSubmit
      onSubmitEditing={Keyboard.dismiss}
      value={draft.title}
      onChangeText={(title) =>
        change({ title: title.replace(/\s+/g, (blanks) => (blanks.includes('\n') ? ' ' : blanks)) })
      }
      style={styles.title}
    />
  );
}

const useStyles = paletteStyles((c) => ({
  title: {
    paddingVertical: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: c.line2,
    outlineStyle: 'solid',
    outlineWidth: 0,
    fontSize: 26,
    lineHeight: 32,
    fontWeight: '700',
    letterSpacing: -0.3,
    color: c.text,
  },
}));
