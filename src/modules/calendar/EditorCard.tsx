import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

/** A group of the editor's fields. */
export function EditorCard({ children }: { children: ReactNode }) {
  return <View style={useStyles().card}>{children}</View>;
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: c.line,
    backgroundColor: c.card,
  },
}));
