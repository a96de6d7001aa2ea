import type { MenuRouteParams } from '@/ui/routeParams';

export type WorkRoutes = {
  ProjectsHome: MenuRouteParams | undefined;
  ProjectBoard: { projectId: string; title?: string };
  WorkTimeline: undefined;
  WorkItem: { itemId: string; title?: string };
  MyWork: undefined;
  GoalsList: MenuRouteParams | undefined;
  AutomationList: MenuRouteParams | undefined;
  AutomationRuns: MenuRouteParams | undefined;
  AutomationTemplates: MenuRouteParams | undefined;
};
