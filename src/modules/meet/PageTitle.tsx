import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';

/** Names a page and says how much is on it, beside what can be added. */
export function PageTitle({ title, subtitle, children }: { title: string; subtitle: string; children?: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text role="heading" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.subtitle}>{subtitle}</Text>
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 22, lineHeight: 28, fontWeight: '700', letterSpacing: -0.4, color: c.text },
  subtitle: { fontSize: 14, color: c.text2 },
}));
