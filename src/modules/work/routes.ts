/*
 * Lists the screens of the work module with the params that each one takes, so that navigation and
 * screens are checked against the same types.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';
import type { AskedForNew } from '@/ui/ways/useAskedForNew';

export type WorkRoutes = {
  /** The home screen. With the path "board" it only leads to the boards. */
  ProjectsHome: MenuRouteParams | undefined;
  ProjectBoard: { projectId: string; title?: string };
  WorkTimeline: undefined;
  /**
   * The title can be shown before the item itself is loaded.
   */
  WorkItem: { itemId: string; title?: string };
  MyWork: undefined;
  GoalsList: MenuRouteParams | undefined;
  AutomationList: (MenuRouteParams & AskedForNew) | undefined;
  AutomationRuns: MenuRouteParams | undefined;
  AutomationTemplates: MenuRouteParams | undefined;
};

/**
 * The name of a route picks the params its screen receives.
 */
export type WorkScreenProps<Name extends keyof WorkRoutes> = NativeStackScreenProps<WorkRoutes, Name>;
