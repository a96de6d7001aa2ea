import type { MenuRouteParams } from '@/ui/routeParams';

export type BookingsRoutes = {
  BookingsHome: MenuRouteParams | undefined;
};
