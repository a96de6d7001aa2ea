import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

/** What a card or a part of a page is called. */
export function Heading({ text }: { text: string }) {
  const palette = useCalPalette();
  return (
    <Text role="heading" aria-level={2} style={{ ...typography.heading, flexShrink: 1, color: palette.text }}>
      {text}
    </Text>
  );
}
