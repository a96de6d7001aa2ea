import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { colors } from '@/theme/tokens';
import { Tappable } from '@/ui/Tappable';
import { usePrimaryColor } from '@/ui/useBrandColor';

export function LinkText({ title, onPress }: { title: string; onPress: () => void }) {
  const color = usePrimaryColor();
  return (
    <Tappable label={title} role="link" hitSlop={10} onPress={onPress}>
      <Text style={{ fontSize: 14, fontWeight: '600', textAlign: 'center', color }}>{title}</Text>
    </Tappable>
  );
}

export const Paragraph = ({ children }: { children: ReactNode }) => (
  <Text style={{ fontSize: 14, lineHeight: 21, color: colors.muted }}>{children}</Text>
);

/** What went wrong, or nothing. */
export const ErrorText = ({ text }: { text?: string | null }) =>
  text ? (
    <Text role="alert" style={{ fontSize: 13, lineHeight: 18, color: colors.danger }}>
      {text}
    </Text>
  ) : null;
