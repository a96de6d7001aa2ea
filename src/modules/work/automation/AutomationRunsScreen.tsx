import { useState } from 'react';
import { Text } from 'react-native';

import { useCalPalette } from '@/theme/appearance.store';
import { spacing, typography } from '@/theme/tokens';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { RefreshButton } from '@/ui/RefreshButton';

import type { WorkScreenProps } from '../routes';
import { AutomationShell, NEW_RULE } from './AutomationShell';
import { NoRuns } from './NoRuns';
import { RunCard } from './RunCard';
import { type RunFilter, RunsHead } from './RunsHead';
import { SECTIONS } from './sections';

/** What the rules have done, the latest first. */
export function AutomationRunsScreen({ navigation }: WorkScreenProps<'AutomationRuns'>) {
  const { muted } = useCalPalette();
  const [filter, setFilter] = useState<RunFilter>('all');
  const loaded = useLoaded(SECTIONS.runs.key, SECTIONS.runs.list, 'Could not load runs.');
  const runs = loaded.data ?? [];
  const shown = runs.filter(({ status }) => filter === 'all' || status === filter);
  const refresh = <RefreshButton refreshing={loaded.refreshing} onPress={() => void loaded.reload()} />;
  return (
    <AutomationShell section="runs" fills right={refresh}>
      <ListFrame
        loaded={loaded}
        items={shown}
        topic={filter}
        header={
          <RunsHead filter={filter} onFilter={setFilter} runs={loaded.loading || loaded.error ? undefined : runs} />
        }
        renderItem={(run) => <RunCard run={run} />}
        empty={
          runs.length > 0 ? (
            <Text style={{ ...typography.subtitle, padding: spacing.lg, color: muted }}>
              No {filter === 'failed' ? 'failed' : 'succeeded'} runs.
            </Text>
          ) : (
            <NoRuns onCreate={() => navigation.navigate('AutomationList', NEW_RULE, { pop: true })} />
          )
        }
      />
    </AutomationShell>
  );
}
