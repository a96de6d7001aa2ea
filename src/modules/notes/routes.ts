import type { MenuRouteParams } from '@/ui/routeParams';

export type NotesRoutes = {
  NotesHome: MenuRouteParams | undefined;
};
