import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

import { InView } from './InView';

/** What the last action has led to, or nothing. It comes into view. */
export function SaidLine({ text }: { text: string | null }) {
  const { text2 } = useCalPalette();
  if (!text) return null;
  return (
    <InView of={text}>
      <Text role="status" style={{ ...typography.detail, lineHeight: 20, color: text2 }}>
        {text}
      </Text>
    </InView>
  );
}
