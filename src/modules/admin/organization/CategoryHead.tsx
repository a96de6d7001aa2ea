import type { ReactNode } from 'react';
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';

type Props = { title: string; labels: string[]; count?: string; children: ReactNode };

/** A category with its apps, and at the right what tells or switches whether it is on. */
export function CategoryHead({ title, labels, count, children }: Props) {
  const styles = useStyles();
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Heading text={title} style={styles.title} />
        <Text style={styles.apps}>{labels.join(', ') || 'No modules registered'}</Text>
        {count && <Text style={styles.count}>{count}</Text>}
      </View>
      {children}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 2 },
  title: { ...typography.name, fontWeight: '700', color: c.text },
  apps: { ...typography.note, lineHeight: 18, color: c.text2 },
  count: { ...typography.caption, color: c.muted },
}));
