/*
 * Shows the scheduled items of one active project on a chart of weeks or days. The projects load
 * first, the chosen one decides which items are asked for, and the dated ones among these become
 * bars. The chart is keyed by project and scale, so a change of either mounts a new one that opens
 * at its own starting place. The scroll position of the page is passed down, since the chart draws
 * only the rows near the screen.
 */
import { useState } from 'react';
import { ActivityIndicator, ScrollView, Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import { inCapitals } from '@/shared/basics/capitals';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Chip } from '@/ui/Chip';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useBrandColor } from '@/ui/page/useBrandColor';
import { Tappable } from '@/ui/Tappable';

import { WorkPage } from '../WorkPage';
import { barsOf, type Scale } from './bars';
import { TimelineChart } from './TimelineChart';

const FAILED = 'Failed to load the timeline';
const SCALES: Scale[] = ['weeks', 'days'];
/** How far the page scrolls before the chart draws other rows. */
const STEP = 200;

/** What is planned when, and what is late. */
export function WorkTimelineScreen() {
  const styles = useStyles();
  const brandColor = useBrandColor();
  const [scale, setScale] = useState<Scale>('weeks');
  // Only what was pressed. The project actually shown is worked out below, as this one may be
  // missing from the list.
  const [wanted, setWanted] = useState<string>();
  // Kept in whole steps: at 450 it holds 400, and it changes again only at 600, so most scroll
  // events draw nothing new.
  const [scrolled, setScrolled] = useState(0);
  const loaded = useLoaded(['work', 'projects'], apiClient.listProjects, FAILED);
  const projects = loaded.data?.filter(({ status }) => status === 'active') ?? [];
  // Falls back to the first active project if none was chosen or the chosen one is no longer among
  // them. Without any project it is undefined.
  const projectId = (projects.find(({ id }) => id === wanted) ?? projects[0])?.id;
  // Each project has its own answer, so that no bar ever stands under another one's name.
  const ask = async () => (projectId ? apiClient.projectItems(projectId) : []);
  // While no project is known, this resolves to an empty list without a request.
  const items = useLoaded(['work', 'items', projectId], ask, FAILED);
  // Items without a readable date give no bar, so a project full of work can still have nothing
  // scheduled.
  const bars = barsOf(items.data ?? []);

  // The page sees the two loads as one: it shows the error of either, so trying again has to
  // repeat both.
  const reload = () => Promise.all([loaded.reload(), items.reload()]);
  return (
    <WorkPage
      title="Timeline"
      lead="menu"
      loaded={{ ...loaded, error: loaded.error ?? items.error, reload }}
      onScroll={(top) => setScrolled(top - (top % STEP))}
    >
      <View style={styles.scales}>
        {SCALES.map((one) => (
          <Chip key={one} framed label={inCapitals(one)} selected={one === scale} onPress={() => setScale(one)} />
        ))}
      </View>
      <ScrollView horizontal style={styles.strip} contentContainerStyle={styles.projects}>
        {projects.map(({ id, name }) => (
          <Tappable
            key={id}
            label={name}
            aria-selected={id === projectId}
            onPress={() => setWanted(id)}
            style={styles.project}
          >
            <Text style={[styles.name, id === projectId && styles.chosen]}>{name}</Text>
          </Tappable>
        ))}
      </ScrollView>
      {bars.length > 0 && <TimelineChart key={`${projectId} ${scale}`} bars={bars} scale={scale} scrolled={scrolled} />}
      {items.loading && <ActivityIndicator color={brandColor} />}
      {loaded.data && items.data && bars.length === 0 && (
        <Text style={styles.none}>No scheduled items on this project.</Text>
      )}
    </WorkPage>
  );
}

/**
 * The strip reaches beyond the page's padding on both sides, and its content is padded by the same
 * amount, so the first name still lines up with the rest.
 */
const useStyles = paletteStyles((c) => ({
  scales: { flexDirection: 'row', gap: spacing.sm },
  strip: { flexGrow: 0, maxHeight: 44, marginHorizontal: -spacing.lg },
  projects: { gap: spacing.xl, paddingHorizontal: spacing.lg },
  project: { minHeight: 44, justifyContent: 'center' },
  name: { ...typography.name, color: c.muted },
  chosen: { color: c.text },
  none: { ...typography.subtitle, color: c.muted },
}));
