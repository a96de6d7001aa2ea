import { isDark } from '@/theme/colorMath';
import { ON_GOLD } from '@/theme/palettes';

/** The knob of a switch that is on: dark on gold, where white is hardly seen. */
export const knobOn = (track: string) => (isDark(track) ? '#ffffff' : ON_GOLD);
