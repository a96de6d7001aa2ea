/*
 * Loads the person's tasks and lists them as cards that only inform, since none of them can be
 * pressed. One loaded state serves both the refresh button and the list, so a reload from the
 * button shows in the same list.
 */
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { WorkItem } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { ListFrame } from '@/ui/lists/ListFrame';
import { useLoaded } from '@/ui/loading/useLoaded';
import { Page } from '@/ui/page/Page';
import { RefreshButton } from '@/ui/RefreshButton';

/**
 * Joins what is known about a task and drops what is missing, so no separator is left over. A
 * status of in_progress, a priority of high and a due date of 2025-03-05T00:00 give "in progress ·
 * high · due 2025-03-05"; the cut to ten characters takes the time off.
 */
const aboutOf = ({ status, priority, dueDate }: WorkItem) =>
  [status?.replaceAll('_', ' '), priority, dueDate && `due ${dueDate.slice(0, 10)}`].filter(Boolean).join(' · ');

/** What the person has to do, in all projects. */
export function MyWorkScreen() {
  const styles = useStyles();
  const tasks = useLoaded(['work', 'mine'], apiClient.myTasks, 'Failed to load tasks');
  return (
    <Page
      title="My Work"
      fills
      right={<RefreshButton refreshing={tasks.refreshing} onPress={() => void tasks.reload()} />}
    >
      <ListFrame
        loaded={tasks}
        items={tasks.data ?? []}
        header={<View style={{ height: spacing.sm }} />}
        renderItem={(item) => (
          <View style={styles.card}>
            <Text style={styles.note}>{item.key}</Text>
            <Text style={styles.title}>{item.title}</Text>
            <Text style={styles.note}>{aboutOf(item)}</Text>
          </View>
        )}
        empty={<Text style={styles.empty}>Nothing assigned to you yet.</Text>}
      />
    </Page>
  );
}

const useStyles = paletteStyles((c) => ({
  card: {
    gap: spacing.xs,
    marginHorizontal: spacing.lg,
    marginVertical: spacing.xs,
    padding: spacing.lg,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: c.line,
    backgroundColor: c.card,
  },
  title: { ...typography.name, color: c.text },
  note: { ...typography.note, color: c.muted },
  empty: { ...typography.subtitle, paddingVertical: 160, textAlign: 'center', color: c.muted },
}));
