import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

/** A surface for things that belong together. */
export const Panel = ({ children }: { children: ReactNode }) => <View style={useStyles().panel}>{children}</View>;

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
