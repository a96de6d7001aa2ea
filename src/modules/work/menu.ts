/*
 * Ties the menu paths of the work module to its screens and decides which entry is marked.
 */
import type { MenuEntry, ModuleMenu } from '@/ui/page/moduleMenu';

import type { WorkRoutes } from './routes';

/** The home screen. A project's board belongs to both of its views. */
const home: MenuEntry<WorkRoutes> = {
  opens: 'ProjectsHome',
  // An open board marks both entries. On the home screen a missing path counts as the empty one,
  // so exactly one of the two matches.
  isMarked: ({ isOn, params }, path) => isOn('ProjectBoard') || (isOn('ProjectsHome') && (params.path ?? '') === path),
};

export const workMenu: ModuleMenu<WorkRoutes> = {
  entries: {
    '': home,
    board: home,
    mywork: { opens: 'MyWork', bare: true },
    timeline: { opens: 'WorkTimeline', bare: true },
    goals: { opens: 'GoalsList' },
    automation: { opens: 'AutomationList' },
    'automation/runs': { opens: 'AutomationRuns' },
    'automation/templates': { opens: 'AutomationTemplates' },
  },
};
