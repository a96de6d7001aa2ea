import { Text, View } from 'react-native';

import type { FormStats } from '@/shared/forms';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { Muted } from '../kit';

/** How often each answer to a question was chosen. */
export function ChoiceCard({ choice: { label, options } }: { choice: FormStats['choices'][number] }) {
  const styles = useStyles();
  const total = options.reduce((sum, { count }) => sum + count, 0);
  return (
    <Panel>
      <Heading text={label} />
      <Text style={styles.total}>{total}</Text>
      <Muted text="answers on finished responses" />
      {options.map(({ value, count }) => (
        <View key={value} style={styles.option}>
          <View style={styles.line}>
            <Text style={styles.value}>{value}</Text>
            <Text style={styles.count}>{count}</Text>
          </View>
          <Meter percent={total ? Math.round((100 * count) / total) : 0} height={8} />
        </View>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  total: { ...typography.display, color: c.text },
  option: { gap: spacing.xs },
  line: { flexDirection: 'row', gap: spacing.md },
  value: { ...typography.detail, flex: 1, color: c.text },
  count: { ...typography.detail, fontWeight: '600', color: c.text },
}));
