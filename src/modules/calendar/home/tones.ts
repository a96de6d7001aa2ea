import type { ViewStyle } from 'react-native';

import type { CalPalette } from '@/theme/palettes';

import type { EventTone } from '../events';

type ToneColors = { backgroundColor: string; color: string; borderColor: string };

export function toneStyle(palette: CalPalette, tone: EventTone): ToneColors {
  const tones: Record<EventTone, ToneColors> = {
    today: { backgroundColor: palette.accent, color: palette.onAccent, borderColor: 'transparent' },
    upcoming: { backgroundColor: palette.newBg, color: palette.newFg, borderColor: 'transparent' },
    past: { backgroundColor: palette.pastBg, color: palette.text, borderColor: palette.pastLine },
  };
  return tones[tone];
}

/** The border of the selected event stands off, so that it shows around today's events, too. */
export const selectedRing = ({ bg, accent }: CalPalette): ViewStyle => ({
  zIndex: 1,
  boxShadow: `0 0 0 2px ${bg}, 0 0 0 4px ${accent}`,
});
