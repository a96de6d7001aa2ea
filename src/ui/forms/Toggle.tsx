/*
 * Wraps the system's switch in the palette's colours. The caller holds the state: unless it takes
 * up the value from `onChange`, the switch goes back.
 */
import { Switch } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { knobOn } from './knobOn';
import { useControlId } from './useControlId';

type Props = {
  label: string;
  value: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
  color?: string;
  testID?: string;
};

/** A switch: turns something on and off. */
export function Toggle({ label, value, onChange, disabled, color, testID }: Props) {
  const { accent, line2 } = useCalPalette();
  // The knob's colour when on is worked out from this track; when off, the system's own stays.
  const track = color ?? accent;
  return (
    <Switch
      accessibilityLabel={label}
      testID={useControlId(testID)}
      value={value}
      onValueChange={onChange}
      disabled={disabled}
      trackColor={{ true: track, false: line2 }}
      thumbColor={value ? knobOn(track) : undefined}
    />
  );
}
