/*
 * Draws the switch for browsers, with the same props as the phone's: a real checkbox, restyled as
 * the track, and a knob laid over it that follows `value`.
 */
import { StyleSheet, View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { knobOn } from './knobOn';
import type * as Phone from './Toggle';
import { useControlId } from './useControlId';

/** The browser's own control is the track, so that keys and screen readers know it; the knob lies over it. */
export const Toggle: typeof Phone.Toggle = ({ label, value, onChange, disabled, color, testID }) => {
  const { accent, dash, panel } = useCalPalette();
  const track = color ?? accent;
  return (
    <View style={[styles.switch, disabled && styles.resting]}>
      <input
        type="checkbox"
        role="switch"
        aria-checked={value}
        aria-label={label}
        data-testid={useControlId(testID)}
        checked={value}
        disabled={disabled}
        onChange={({ target }) => onChange(target.checked)}
        style={{ ...TRACK, backgroundColor: value ? track : dash }}
      />
      <View
        style={[
          styles.knob,
          value ? { right: 3, backgroundColor: knobOn(track) } : { left: 3, backgroundColor: panel },
        ]}
      />
    </View>
  );
};

/**
 * Without its native appearance, the checkbox takes the size and colour given here. It inherits
 * the cursor, so the wrapper alone decides between the pointer and the resting one.
 */
const TRACK = { appearance: 'none', width: 48, height: 28, margin: 0, borderRadius: 14, cursor: 'inherit' } as const;

/**
 * The knob lets clicks through to the checkbox beneath. Its 22 with 3 above and below fill the
 * height of 28, and between the sides it moves 48 - 22 - 6 = 20.
 */
const styles = StyleSheet.create({
  switch: { width: 48, height: 28, cursor: 'pointer' },
  resting: { opacity: 0.5, cursor: 'auto' },
  knob: { position: 'absolute', top: 3, width: 22, height: 22, borderRadius: 11, pointerEvents: 'none' },
});
