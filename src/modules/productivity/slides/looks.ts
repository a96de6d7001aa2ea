import type { TextStyle } from 'react-native';

import type { Slide } from '@/shared/slides';
import { isDark, parseHex } from '@/theme/colorMath';

import type { TextElement } from './deck';

const [WHITE, BLACK, NIGHT] = ['#ffffff', '#000000', '#0f172a'];

const groundOf = ({ background }: Slide) => (background?.type === 'color' ? background.value : undefined);

/** A text colour that can be read on a ground. Of one that is not written as a hex colour, nobody knows how dark it is. */
function inkOn(ground: string, usual: string) {
  if (!parseHex(ground)) return usual;
  return isDark(ground) ? WHITE : NIGHT;
}

/** How a simplified slide is drawn: its texts under each other, not where they stand. */
export type Look = {
  ground: (slide: Slide) => string;
  ink: (slide: Slide) => string;
  size: (fontSize?: number) => number;
  weight: '400' | '500';
  align: TextStyle['textAlign'];
  gap: number;
  /** How many texts show, and how many lines of each. */
  texts?: number;
  lines?: number;
};

/** The look in the editor. */
export const STAGE: Look = {
  ground: (slide) => groundOf(slide) ?? WHITE,
  ink: (slide) => inkOn(groundOf(slide) ?? WHITE, NIGHT),
  size: (fontSize = 28) => Math.min(22, fontSize / 3),
  weight: '400',
  align: 'left',
  gap: 8,
  texts: 4,
  lines: 4,
};

/** The look before an audience. */
export const SHOW: Look = {
  ground: (slide) => groundOf(slide) ?? BLACK,
  ink: (slide) => inkOn(groundOf(slide) ?? BLACK, WHITE),
  size: (fontSize = 36) => Math.min(32, Math.max(18, fontSize / 2.2)),
  weight: '500',
  align: 'center',
  gap: 16,
};

export function textStyle({ ink, size, weight, align, gap }: Look, slide: Slide, { style }: TextElement): TextStyle {
  const { color, fontSize, fontWeight, align: own } = style ?? {};
  return {
    color: color || ink(slide),
    fontSize: size(fontSize),
    fontWeight: String(fontWeight) === '700' ? '700' : weight,
    textAlign: own ?? align,
    marginBottom: gap,
  };
}
