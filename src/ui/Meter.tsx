import { View } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

type Props = {
  /** How far the bar is filled. */
  percent: number;
  /** The colour of the filled part, where it is not the accent. */
  color?: string;
  height?: number;
};

/** A thin bar beside the number that it shows. */
export function Meter({ percent, color, height = 6 }: Props) {
  const { accent, line } = useCalPalette();
  const shape = { height, borderRadius: height / 2 };
  return (
    <View aria-hidden style={{ ...shape, overflow: 'hidden', backgroundColor: line }}>
      <View style={{ ...shape, width: `${percent}%`, backgroundColor: color ?? accent }} />
    </View>
  );
}
