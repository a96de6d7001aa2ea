import { Switch } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { knobOn } from './knobOn';
import type * as Phone from './Toggle';
import { useControlId } from './useControlId';

/** Properties of a switch that only browsers know. */
const look = (track: string) => ({ thumbColor: '#ffffff', activeThumbColor: knobOn(track) });

export const Toggle: typeof Phone.Toggle = ({ label, value, onChange, disabled, color, testID }) => {
  const { accent, dash } = useCalPalette();
  const track = color ?? accent;
  return (
    <Switch
      accessibilityLabel={label}
      testID={useControlId(testID)}
      value={value}
      onValueChange={onChange}
      disabled={disabled}
      trackColor={{ true: track, false: dash }}
      style={{ height: 26 }}
      {...look(track)}
    />
  );
};
