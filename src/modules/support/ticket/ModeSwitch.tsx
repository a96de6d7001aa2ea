/*
 * Draws two radio buttons side by side for choosing between a reply and an internal note. The
 * choice is not stored here: a tap goes out through `onChange`, and the look changes once the new
 * `mode` comes back in. Each button brings its own colours for when it is on, and the keyboard
 * handling comes from the shared arrow-key helpers.
 */
import { Text, View } from 'react-native';

import { choiceKeys, choicesKeys } from '@/platform/keys/arrowKeys';
import { useCalPalette } from '@/theme/appearance.store';
import { paletteStyles } from '@/theme/paletteStyles';
import { typography } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';

import { noteColors } from '../tones';
import type { Draft } from './drafts.store';

/**
 * Taken from the draft's type, so a mode added or renamed there shows up here as a type error.
 */
type Mode = Draft['mode'];
type Props = { mode: Mode; addressee: string; onChange: (mode: Mode) => void };

/** Whether a text goes to the requester or stays in the team. */
export function ModeSwitch({ mode, addressee, onChange }: Props) {
  const styles = useStyles();
  const { dark, sel, text } = useCalPalette();
  const { tag, fg } = noteColors(dark);
  // `as const` keeps each `value` a literal. Without it they would widen to `string`, and
  // `onChange(value)` would no longer type-check. The note takes its colours from `noteColors`, as
  // the composer does, so button and box match.
  const modes = [
    { value: 'reply', label: `Reply to ${addressee}`, ground: sel, ink: text },
    { value: 'note', label: 'Internal note', ground: tag, ink: fg },
  ] as const;
  return (
    <View role="radiogroup" accessibilityLabel="Who reads it" {...choicesKeys(1)} style={styles.modes}>
      {modes.map(({ value, label, ground, ink }) => {
        // Only the look and the key handling depend on this: a tap on the mode that is already on
        // still calls `onChange` with the same value.
        const isOn = value === mode;
        return (
          <Tappable
            key={value}
            label={label}
            role="radio"
            aria-checked={isOn}
            {...choiceKeys(isOn)}
            onPress={() => onChange(value)}
            style={[styles.mode, isOn && { backgroundColor: ground }]}
          >
            <Text numberOfLines={1} style={[styles.label, isOn && { fontWeight: '700', color: ink }]}>
              {label}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

/**
 * The inner radius of 9 is the outer 12 less the padding of 3, which keeps the two curves
 * parallel.
 */
const useStyles = paletteStyles((c) => ({
  modes: { flexDirection: 'row', padding: 3, borderRadius: 12, borderWidth: 1, borderColor: c.line2 },
  mode: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 36,
    paddingHorizontal: 8,
    borderRadius: 9,
  },
  label: { ...typography.note, fontWeight: '500', color: c.text2 },
}));
