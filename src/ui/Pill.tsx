import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';

/** A word or two about the thing that it stands beside. */
export function Pill({ text, color, background }: { text: string; color?: string; background?: string }) {
  const palette = useCalPalette();
  return (
    <Text
      numberOfLines={1}
      style={{
        paddingHorizontal: 8,
        borderRadius: 999,
        overflow: 'hidden',
        fontSize: 12,
        lineHeight: 22,
        fontWeight: '600',
        color: color ?? palette.text2,
        backgroundColor: background ?? palette.line,
      }}
    >
      {text}
    </Text>
  );
}
