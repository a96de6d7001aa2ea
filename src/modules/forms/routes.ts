import type { MenuRouteParams } from '@/ui/routeParams';

export type FormsRoutes = {
  FormsHome: MenuRouteParams | undefined;
};
