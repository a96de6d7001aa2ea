import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

import { Tappable } from './Tappable';

type Props = { label: string; selected: boolean; onPress: () => void; testID?: string };

/** One of several things to choose from that stand side by side. */
export function Chip({ label, selected, onPress, testID }: Props) {
  const palette = useCalPalette();
  return (
    <Tappable
      label={label}
      aria-selected={selected}
      testID={testID}
      onPress={onPress}
      hitSlop={4}
      style={{
        justifyContent: 'center',
        minHeight: 36,
        paddingHorizontal: 14,
        borderRadius: 18,
        borderWidth: 1,
        borderColor: selected ? palette.accent : palette.line2,
        backgroundColor: selected ? palette.accent : palette.panel,
      }}
    >
      <Text style={{ fontSize: 14, fontWeight: '600', color: selected ? palette.onAccent : palette.text2 }}>
        {label}
      </Text>
    </Tappable>
  );
}
