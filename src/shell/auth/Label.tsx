import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { typography } from '@/theme/tokens';

/** The label over a field, which carries the same words for those who hear the screen. */
export const Label = ({ children }: { children: ReactNode }) => (
  <Text aria-hidden style={{ ...typography.label, color: '#334155' }}>
    {children}
  </Text>
);
