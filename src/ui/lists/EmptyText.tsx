import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';

/** An empty state of one line, where a list would be. */
export function EmptyText({ text }: { text: string }) {
  const { muted } = useCalPalette();
  return (
    <Text style={{ ...typography.subtitle, paddingVertical: spacing.lg, textAlign: 'center', color: muted }}>
      {text}
    </Text>
  );
}
