import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import type { Tone } from '@/theme/palettes';
import { typography } from '@/theme/tokens';

type Props = {
  text: string;
  tone?: Tone;
  color?: string;
  background?: string;
  border?: string;
  /** Whether the text may take several lines, for a reason that must be read to its end. */
  wraps?: boolean;
};

/** A word or two about the thing that it stands beside (a badge, a tag), in the colours of what it says. */
export function Pill({ text, tone = 'quiet', color, background, border, wraps = false }: Props) {
  const { bg, fg } = useCalPalette().tones[tone];
  return (
    <Text
      numberOfLines={wraps ? undefined : 1}
      style={{
        ...typography.caption,
        paddingHorizontal: 8,
        borderRadius: wraps ? 11 : 999,
        overflow: 'hidden',
        borderWidth: border ? 1 : 0,
        borderColor: border,
        lineHeight: border ? 20 : 22,
        fontWeight: '600',
        color: color ?? fg,
        backgroundColor: background ?? bg,
      }}
    >
      {text}
    </Text>
  );
}
