import { Path, Svg } from 'react-native-svg';

import { HUES } from '@/theme/palettes';

const ARCS = [
  [HUES.red, 'M36 90 A54 54 0 0 1 90 36'],
  [HUES.green, 'M90 36 A54 54 0 0 1 144 90'],
  [HUES.blue, 'M144 90 A54 54 0 0 1 90 144'],
  ['#F6B408', 'M90 144 A54 54 0 0 1 36 90'],
];

/** A ring of four colours behind the corner of the page. */
export const HeroArcs = () => (
  <Svg
    width={180}
    height={180}
    aria-hidden
    style={{ position: 'absolute', top: -48, right: -24, opacity: 0.16, pointerEvents: 'none' }}
  >
    {ARCS.map(([color, path]) => (
      <Path key={color} d={path} stroke={color} strokeWidth={12} strokeLinecap="round" fill="none" />
    ))}
  </Svg>
);
