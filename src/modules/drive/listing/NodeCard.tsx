import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

/** The frame of everything that stands alone in a listing. */
export function NodeCard({ selected = false, children }: { selected?: boolean; children: ReactNode }) {
  const styles = useStyles();
  return <View style={[styles.card, selected && styles.selected]}>{children}</View>;
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line2,
    overflow: 'hidden',
    backgroundColor: c.panel,
  },
  selected: { borderColor: c.accent },
}));
