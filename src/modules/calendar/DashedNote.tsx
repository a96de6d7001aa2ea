import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

/** A remark in a dashed frame, and what can be done about it. */
export function DashedNote({ text, children }: { text: string; children?: ReactNode }) {
  const { dash, text2 } = useCalPalette();
  return (
    <Text
      style={{
        padding: 14,
        borderRadius: 12,
        borderWidth: 1,
        borderStyle: 'dashed',
        borderColor: dash,
        ...typography.detail,
        lineHeight: 20,
        color: text2,
      }}
    >
      {text}
      {children}
    </Text>
  );
}
