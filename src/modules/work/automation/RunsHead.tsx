import { Text, View } from 'react-native';

import type { AutomationRun } from '@/shared/automation';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { Kicker } from '@/ui/Kicker';
import { useToday } from '@/ui/loading/useToday';
import { Panel } from '@/ui/Panel';
import { PageTitle } from '@/ui/page/PageTitle';
import { SideBySide } from '@/ui/SideBySide';

import { isSameLocalDay } from './sentences';

export type RunFilter = 'all' | 'success' | 'failed';

const FILTERS: { filter: RunFilter; label: string }[] = [
  { filter: 'all', label: 'All' },
  { filter: 'success', label: 'Succeeded' },
  { filter: 'failed', label: 'Failed' },
];

/** The runs are missing until they have loaded. */
type Props = { filter: RunFilter; onFilter: (filter: RunFilter) => void; runs?: AutomationRun[] };

export function RunsHead({ filter, onFilter, runs }: Props) {
  const today = useToday();
  const styles = useStyles();
  const count = (isMeant: (run: AutomationRun) => boolean) => runs?.filter(isMeant).length ?? '—';
  const figures = [
    { caption: 'Runs today', value: count(({ at }) => isSameLocalDay(at, today)), style: null },
    { caption: 'Succeeded', value: count(({ status }) => status === 'success'), style: styles.good },
    { caption: 'Failed', value: count(({ status }) => status === 'failed'), style: styles.bad },
  ];
  return (
    <View style={styles.head}>
      <PageTitle title="Runs" lede="Every time a rule fires, it lands here as a success or a failure." />
      <SideBySide>
        {FILTERS.map(({ filter: one, label }) => (
          <Chip
            key={one}
            label={label}
            selected={one === filter}
            testID={`automation-runs-${label.toLowerCase()}`}
            onPress={() => onFilter(one)}
          />
        ))}
      </SideBySide>
      {figures.map(({ caption, value, style }) => (
        <Panel key={caption}>
          <Kicker text={caption} />
          <Text style={[styles.value, style]}>{value}</Text>
        </Panel>
      ))}
    </View>
  );
}

const useStyles = paletteStyles((c) => ({
  head: { gap: spacing.lg, padding: spacing.lg },
  value: { fontSize: 32, fontWeight: '700', color: c.text },
  good: { color: c.tones.good.fg },
  bad: { color: c.tones.bad.fg },
}));
