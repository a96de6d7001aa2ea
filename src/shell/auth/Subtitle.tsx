/*
 * Draws its children as text in the theme's subtitle style and muted colour.
 */
import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { colors, typography } from '@/theme/tokens';

export const Subtitle = ({ children }: { children: ReactNode }) => (
  <Text style={{ ...typography.subtitle, color: colors.muted }}>{children}</Text>
);
