import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

type Props = {
  /** How far it is filled, in per cent. */
  fill: number;
  color: string;
  /** Where a line crosses it, in per cent. */
  mark?: number;
};

export function Meter({ fill, color, mark }: Props) {
  const { line, danger } = useCalPalette();
  return (
    <View style={{ height: mark === undefined ? 6 : 12, justifyContent: 'center' }}>
      <View style={{ height: 6, borderRadius: 3, overflow: 'hidden', backgroundColor: line }}>
        <View style={{ width: `${fill}%`, height: 6, borderRadius: 3, backgroundColor: color }} />
      </View>
      {mark !== undefined && (
        <View style={{ position: 'absolute', left: `${mark}%`, width: 2, height: 12, backgroundColor: danger }} />
      )}
    </View>
  );
}
