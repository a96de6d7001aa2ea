/*
 * Draws a heading in the theme's title style, in the text colour unless given another.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { colors, typography } from '@/theme/tokens';

export const Title = ({ children, color = colors.text }: { children: ReactNode; color?: string }) => (
  <Text role="heading" style={{ ...typography.title, color }}>
    {children}
  </Text>
);
