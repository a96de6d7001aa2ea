/*
 * Loads the active projects together with the portfolio summary and shows them in one of two
 * views, chosen by the path in the route. The plain view adds figures and shortcuts; the path
 * "board" turns the same cards into a picker of boards. Opening goes through one function from the
 * hook for a single board, whether a card is pressed or a project has just been created. That hook
 * may also open a board by itself, so it needs to know when the projects have arrived.
 */
import LayoutDashboard from 'lucide-react-native/icons/layout-dashboard';
import { useEffect, useEffectEvent, useRef } from 'react';
import { Text, View } from 'react-native';

import { apiClient } from '@/api/client';
import type { WorkProject } from '@/shared/projects';
import { paletteStyles } from '@/theme/paletteStyles';
import { spacing, typography } from '@/theme/tokens';
import { Icon } from '@/ui/Icon';
import { useLoaded } from '@/ui/loading/useLoaded';
import { useBrandColor } from '@/ui/page/useBrandColor';

import type { WorkScreenProps } from '../routes';
import { WorkPage } from '../WorkPage';
import { NewProject } from './NewProject';
import { PortfolioFigures } from './PortfolioFigures';
import { ProjectCard } from './ProjectCard';
import { Shortcuts } from './Shortcuts';
import { useOnlyBoard } from './useOnlyBoard';

const loadOverview = async () => {
  // Both requests run at once, and if either fails the whole load fails.
  const [projects, summary] = await Promise.all([apiClient.listProjects(), apiClient.portfolioSummary()]);
  return { projects: projects.filter(({ status }) => status === 'active'), summary };
};

/** All projects, or just the way to their boards. */
export function ProjectsHomeScreen({ navigation, route }: WorkScreenProps<'ProjectsHome'>) {
  const styles = useStyles();
  const brandColor = useBrandColor();
  const isPicker = route.params?.path === 'board';
  const loaded = useLoaded(['work', 'overview'], loadOverview, 'Failed to load projects');
  // Starts with the view at mounting, so the first run of the effect finds no change and asks for
  // nothing a second time.
  const wasPicker = useRef(isPicker);
  const askAgain = useEffectEvent(loaded.reload);
  useEffect(() => {
    // The drawer leads from one view to the other without leaving the screen.
    if (wasPicker.current !== isPicker) void askAgain();
    // Noted only after the comparison; set before it, the two would be equal and no change of view
    // would reload.
    wasPicker.current = isPicker;
  }, [isPicker]);
  const { projects = [], summary } = loaded.data ?? {};
  // Stays false until there is an answer, so that nobody reads "No projects yet" while loading.
  const isEmpty = loaded.data !== undefined && projects.length === 0;
  // The hook gets the list without its default, since undefined means not known yet. An empty list
  // would count as known, and the hook would look too early and not again when the projects
  // arrive.
  const onOpen = useOnlyBoard(isPicker, loaded.data?.projects, ({ id, name }: WorkProject) =>
    navigation.navigate('ProjectBoard', { projectId: id, title: name }),
  );

  return (
    <WorkPage title={isPicker ? 'Board' : 'Overview'} lead="menu" loaded={loaded}>
      {!isPicker && summary && <PortfolioFigures summary={summary} />}
      {isPicker && loaded.data && (
        <View style={styles.banner}>
          <Icon icon={LayoutDashboard} color={brandColor} />
          <Text style={styles.hint}>
            {isEmpty ? 'Create a project below, then open its board.' : 'Choose a project to open its board.'}
          </Text>
        </View>
      )}
      <NewProject
        onCreated={(project) => {
          onOpen(project);
          void loaded.reload();
        }}
      />
      {projects.map((project) => (
        <ProjectCard key={project.id} project={project} isPicker={isPicker} onPress={() => onOpen(project)} />
      ))}
      {isEmpty && <Text style={styles.empty}>No projects yet. Create one above.</Text>}
      {!isPicker && (
        <Shortcuts onMyWork={() => navigation.navigate('MyWork')} onGoals={() => navigation.navigate('GoalsList')} />
      )}
    </WorkPage>
  );
}

const useStyles = paletteStyles((c) => ({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: 16,
    backgroundColor: c.sel,
  },
  hint: { ...typography.subtitle, flex: 1, color: c.text },
  empty: { ...typography.subtitle, paddingVertical: spacing.xxxl, textAlign: 'center', color: c.muted },
}));
