/*
 * Draws a titled panel with a label, a count and a bar for each row. The bars come from shares,
 * which measures the counts against the largest one in the same panel, so bars in two panels
 * cannot be compared. Labels serve as React keys and must differ within one panel.
 */
import { Text, View } from 'react-native';

import { paletteStyles } from '@/theme/paletteStyles';
import { GOLD } from '@/theme/palettes';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { shares } from './numbers';

export function Breakdown({ title, rows }: { title: string; rows: [label: string, count: number][] }) {
  const styles = useStyles();
  // Keeps the order of the rows, so one index fits both: counts 3, 1 and 0 give 100, 33 and 0
  // percent.
  const widths = shares(rows.map(([, count]) => count));
  return (
    <Panel>
      <Kicker text={title} />
      {rows.map(([label, count], index) => (
        <View key={label} style={styles.row}>
          <View style={styles.texts}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.count}>{count}</Text>
          </View>
          <Meter percent={widths[index] ?? 0} color={GOLD} />
        </View>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  row: { gap: 6 },
  texts: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.md },
  label: { ...typography.text, flexShrink: 1, color: c.text },
  count: { ...typography.text, fontWeight: '700', fontVariant: ['tabular-nums'], color: c.text },
}));
