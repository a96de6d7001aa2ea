import type { TextStyle } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

import { Heading } from './Heading';

/** The small heading over a group, in capitals (an overline). */
export function Kicker({
  text,
  color,
  letterSpacing = 0.8,
}: { text: string } & Pick<TextStyle, 'color' | 'letterSpacing'>) {
  const { muted } = useCalPalette();
  return (
    <Heading
      text={text.toUpperCase()}
      style={{ ...typography.caption, fontWeight: '600', letterSpacing, color: color ?? muted }}
    />
  );
}
