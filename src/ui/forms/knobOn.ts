import { isDark } from '@/theme/colorMath';
import { ON_GOLD } from '@/theme/palettes';

/** The colour of a switch's knob: dark on gold, where white is hardly seen. */
export const knobOn = (track: string) => (isDark(track) ? '#ffffff' : ON_GOLD);
