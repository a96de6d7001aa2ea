import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

/** A bar of parts, each as wide as it weighs. What weighs nothing is left out. */
export function Meter({ parts }: { parts: { weight: number; color: string }[] }) {
  const { line } = useCalPalette();
  return (
    <View style={{ flexDirection: 'row', height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: line }}>
      {parts
        .filter(({ weight }) => weight > 0)
        .map(({ weight, color }) => (
          <View key={color} style={{ flex: weight, backgroundColor: color }} />
        ))}
    </View>
  );
}
