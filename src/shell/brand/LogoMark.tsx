import type { ImageSourcePropType } from 'react-native';
import { Path, Rect, Svg } from 'react-native-svg';

import { colors } from '@/theme/tokens';

import { BEAM, RING, STROKE } from './mark';

const line = { fill: 'none', strokeWidth: STROKE, strokeLinecap: 'round' } as const;

/** The platform's mark. It stands on a ground of its own, so that it is seen on every brand's colour. */
export const LogoMark = ({ size = 40 }: { size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 48 48" style={{ flexShrink: 0 }} aria-hidden>
    <Rect width={48} height={48} rx={12} fill={colors.navyMid} />
    <Path d={RING} stroke={colors.white} {...line} />
    <Path d={BEAM} stroke={colors.amber} {...line} />
  </Svg>
);

/** The platform's mark as a picture. @public For whatever takes no drawing. */
export const platformMarkSource = (): ImageSourcePropType => require('../../../assets/mark.png');
