import { Text, View } from 'react-native';

import type { Lead } from '@/shared/crm';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Heading } from '@/ui/Heading';
import { Meter } from '@/ui/Meter';
import { Panel } from '@/ui/Panel';

import { sourcesOf } from './sources';

/** The sources that bring people here. */
export function LeadSources({ leads }: { leads: Lead[] }) {
  const styles = useStyles();
  const { title, sources } = sourcesOf(leads);
  if (sources.length === 0) return null;
  return (
    <Panel>
      <Heading text={title} />
      {sources.map(({ name, count, percent }) => (
        <View key={name} style={styles.source}>
          <View style={styles.line}>
            <Text style={styles.name}>{name}</Text>
            <Text style={styles.count}>{count}</Text>
          </View>
          <Meter percent={percent} />
        </View>
      ))}
    </Panel>
  );
}

const useStyles = paletteStyles((c) => ({
  source: { gap: 6 },
  line: { flexDirection: 'row', gap: spacing.md },
  name: { ...typography.detail, flex: 1, color: c.text2 },
  count: { ...typography.detail, fontWeight: '700', color: c.text },
}));
