import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

type Props = {
  /** The name for screen readers, where several panels hold fields or buttons with the same names. */
  label?: string;
  children: ReactNode;
};

/** A surface for things that belong together. */
export const Panel = ({ label, children }: Props) => (
  <View role={label ? 'group' : undefined} aria-label={label} style={useStyles().panel}>
    {children}
  </View>
);

const useStyles = paletteStyles((c) => ({
  panel: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
}));
