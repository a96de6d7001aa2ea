/*
 * Lists the agents with their counts in one panel, in the order in which the report gives them. It
 * neither sorts nor adds up, and an empty list gets a sentence in place of rows.
 */
import { Text, View } from 'react-native';

import type { SupportReport } from '@/shared/support';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Kicker } from '@/ui/Kicker';
import { Panel } from '@/ui/Panel';

/** Who has how many open tickets. */
export function Workload({ agents }: { agents: SupportReport['agentWorkload'] }) {
  const styles = useStyles();
  // The first row has no line above it because it follows the title; each later one does. userId
  // is the key, as two agents may share a name.
  return (
    <Panel>
      <Kicker text="Agent workload" />
      {agents.length === 0 && <Text style={styles.name}>No one owns an open ticket yet.</Text>}
      {agents.map(({ userId, name, open }, index) => (
        <View key={userId} style={[styles.row, index > 0 && styles.below]}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.count}>{open}</Text>
        </View>
      ))}
    </Panel>
  );
}

/**
 * flex on the name lets it take the free width and be cut to one line, while the count stays whole
 * at the end.
 */
const useStyles = paletteStyles((c) => ({
  row: { flexDirection: 'row', gap: spacing.md },
  below: { paddingTop: spacing.md, borderTopWidth: 1, borderTopColor: c.line },
  name: { ...typography.text, flex: 1, color: c.text },
  count: { ...typography.text, fontWeight: '700', color: c.text },
}));
