import type { ReactNode } from 'react';
import { Text, type TextProps } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { typography } from '@/theme/tokens';

type Props = { text: ReactNode; color?: string } & Pick<TextProps, 'role'>;

/** Plain words on a page or in a card, such as what something is for. */
export function Note({ text, color, role }: Props) {
  const { text2 } = useCalPalette();
  return (
    <Text role={role} style={{ ...typography.detail, lineHeight: 20, color: color ?? text2 }}>
      {text}
    </Text>
  );
}
