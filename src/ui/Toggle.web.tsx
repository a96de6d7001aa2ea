import { Switch } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import type * as Phone from './Toggle';
import { useControlId } from './useControlId';

/** What only browsers know of a switch. */
const look = { thumbColor: '#ffffff', activeThumbColor: '#ffffff' };

export const Toggle: typeof Phone.Toggle = ({ label, value, onChange, disabled, color, testID }) => {
  const { accent, dash } = useCalPalette();
  return (
    <Switch
      accessibilityLabel={label}
      testID={useControlId(testID)}
      value={value}
      onValueChange={onChange}
      disabled={disabled}
      trackColor={{ true: color ?? accent, false: dash }}
      style={{ height: 26 }}
      {...look}
    />
  );
};
