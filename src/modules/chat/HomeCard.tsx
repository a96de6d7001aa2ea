import type { ReactNode } from 'react';
import { View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';

/** One of the cards of the chat's home, under a small heading. */
export function HomeCard({ title, tag, children }: { title: string; tag?: ReactNode; children: ReactNode }) {
  const styles = useStyles();
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Kicker text={title} />
        {tag}
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.panel,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
}));
