import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { Meter } from '@/ui/Meter';

/** A bar that a line crosses. Its figures are per cents. */
export function MarkedMeter({ percent, color, mark }: { percent: number; color: string; mark: number }) {
  const { danger } = useCalPalette();
  return (
    <View style={{ height: 12, justifyContent: 'center' }}>
      <Meter percent={percent} color={color} />
      <View style={{ position: 'absolute', left: `${mark}%`, width: 2, height: 12, backgroundColor: danger }} />
    </View>
  );
}
