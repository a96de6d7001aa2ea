/*
 * Draws a search input whose text belongs to the caller: `value` comes in and each edit goes out
 * through `onChange`. The only state kept here is the focus, which colours the border.
 */
import Search from 'lucide-react-native/icons/search';
import X from 'lucide-react-native/icons/x';
import { useRef, useState } from 'react';
import { TextInput, View } from 'react-native';

import { keysGoTo } from '@/platform/keys/keysGoOn';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { IconButton } from '@/ui/IconButton';
import { useSayFound } from '@/ui/lists/sayFound';

import { useControlId } from './useControlId';

type Props = {
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
  onSubmit?: () => void;
  /**
   * Is called for the clear button only, after `onChange('')`, and not when the text is deleted by
   * hand.
   */
  onClear?: () => void;
  /** How many things the text has found, once that is known. Screen readers say it when the typing has stopped. */
  found: number | undefined;
  testID?: string;
};

export function SearchField({ placeholder, value, onChange, onSubmit, onClear, found, testID }: Props) {
  const styles = useStyles();
  const palette = useCalPalette();
  const field = useRef<TextInput>(null);
  // The border belongs to the row around icon, input and button, so the row has to learn of the
  // input's focus.
  const [focused, setFocused] = useState(false);
  // Blank text counts as no search: for two spaces, undefined is passed on even if `found` is 12.
  // The clear button does show then, as it goes by the untrimmed text.
  useSayFound(value.trim() ? found : undefined);
  // The button vanishes once the caller has set the empty text, so the focus is handed to the
  // input instead of being lost with it.
  const clear = () => {
    onChange('');
    onClear?.();
    keysGoTo(field.current);
  };
  return (
    <View style={[styles.field, focused && styles.focused]}>
      <Icon icon={Search} color={palette.muted} size={18} />
      <TextInput
        ref={field}
        role="searchbox"
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        placeholderTextColor={palette.muted}
        value={value}
        onChangeText={onChange}
        onSubmitEditing={onSubmit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        style={styles.input}
        testID={useControlId(testID)}
      />
      {value !== '' && <IconButton icon={X} label="Clear search" onPress={clear} />}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 46,
    paddingLeft: spacing.md,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: c.line2,
    backgroundColor: c.input,
  },
  focused: { borderColor: c.accent },
  // Android's own padding would leave large letters no room.
  input: { flex: 1, height: 42, padding: 0, ...typography.body, color: c.text },
}));
