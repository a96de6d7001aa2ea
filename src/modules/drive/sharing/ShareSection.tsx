import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

export function ShareSection({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <Heading text={title} style={styles.title} />
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  section: { gap: spacing.md },
  title: { ...typography.body, fontWeight: '700', color: c.text },
  hint: { marginTop: -spacing.sm, ...typography.note, lineHeight: 19, color: c.text2 },
}));
