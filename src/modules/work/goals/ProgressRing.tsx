import { Text, View } from 'react-native';
import { Circle, Svg } from 'react-native-svg';

import { useCalPalette } from '@/theme/appearance.store';

import { clampPct } from './progress';

type Props = { progress: unknown; size: number; stroke: number; color: string };

/** A circle that closes with the progress, clockwise from the top. */
export function ProgressRing({ progress, size, stroke, color }: Props) {
  const { line2, text } = useCalPalette();
  const percent = clampPct(progress);
  const middle = size / 2;
  const radius = (size - stroke) / 2;
  const around = 2 * Math.PI * radius;
  const ring = { cx: middle, cy: middle, r: radius, strokeWidth: stroke, fill: 'none' };
  return (
    <View aria-hidden style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
      <Svg width={size} height={size} style={{ position: 'absolute' }}>
        <Circle {...ring} stroke={line2} />
        {percent > 0 && (
          <Circle
            {...ring}
            stroke={color}
            strokeLinecap="round"
            strokeDasharray={`${around} ${around}`}
            strokeDashoffset={around * (1 - percent / 100)}
            transform={`rotate(-90 ${middle} ${middle})`}
          />
        )}
      </Svg>
      <Text style={{ fontSize: size >= 80 ? 22 : 11, fontWeight: '700', color: text }}>{percent}%</Text>
    </View>
  );
}
