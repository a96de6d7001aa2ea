import type { ItemRouteParams, MenuRouteParams } from '@/ui/routeParams';

export type WikiRoutes = {
  WikiHome: MenuRouteParams | undefined;
  WikiReviews: MenuRouteParams | undefined;
  WikiInsights: MenuRouteParams | undefined;
  WikiImport: MenuRouteParams | undefined;
  WikiSettings: MenuRouteParams | undefined;
  WikiAsk: MenuRouteParams | undefined;
  WikiSpace: ItemRouteParams;
  WikiPage: ItemRouteParams;
};
