import { Switch } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

type Props = {
  label: string;
  value: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
  color?: string;
};

/** Turns something on and off. */
export function Toggle({ label, value, onChange, disabled, color }: Props) {
  const { accent, line2 } = useCalPalette();
  return (
    <Switch
      accessibilityLabel={label}
      value={value}
      onValueChange={onChange}
      disabled={disabled}
      trackColor={{ true: color ?? accent, false: line2 }}
    />
  );
}
