import { Circle, G, Svg } from 'react-native-svg';

import { HUES } from '@/theme/palettes';

const COLOURS = [HUES.red, HUES.green, HUES.blue, '#F6B408'];
const RADIUS = 43.5;
const LENGTH = 2 * Math.PI * RADIUS;
const QUARTER = LENGTH / COLOURS.length;
/** An arc, with a gap between the round ends. */
const ARC = QUARTER - 10;

/** Four arcs that fill one after the other, from the top. What is still empty is pale. */
export const ColourRing = ({ size, filled = 1 }: { size: number; filled?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 96 96" aria-hidden>
    <G transform="rotate(-90 48 48)">
      {COLOURS.map((colour, index) => {
        const share = Math.min(1, Math.max(0, filled * COLOURS.length - index));
        return (
          <Circle
            key={colour}
            cx={48}
            cy={48}
            r={RADIUS}
            fill="none"
            stroke={colour}
            strokeWidth={9}
            strokeLinecap="round"
            strokeDasharray={`${ARC * (share || 1)} ${LENGTH}`}
            strokeDashoffset={-index * QUARTER}
            opacity={share ? 1 : 0.28}
          />
        );
      })}
    </G>
  </Svg>
);
