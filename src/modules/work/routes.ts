import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/routeParams';

export type WorkRoutes = {
  /** With the path "board" it only leads to the boards. */
  ProjectsHome: MenuRouteParams | undefined;
  ProjectBoard: { projectId: string; title?: string };
  WorkTimeline: undefined;
  WorkItem: { itemId: string; title?: string };
  MyWork: undefined;
  GoalsList: MenuRouteParams | undefined;
  /** The time at which somebody has asked for a new rule, so that the next wish is another one. */
  AutomationList: (MenuRouteParams & { fresh?: number }) | undefined;
  AutomationRuns: MenuRouteParams | undefined;
  AutomationTemplates: MenuRouteParams | undefined;
};

export type WorkScreenProps<Name extends keyof WorkRoutes> = NativeStackScreenProps<WorkRoutes, Name>;
