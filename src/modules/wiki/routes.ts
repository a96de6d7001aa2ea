import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { ItemRouteParams, MenuRouteParams } from '@/ui/ways/routeParams';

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

export type WikiScreenProps<Name extends keyof WikiRoutes> = NativeStackScreenProps<WikiRoutes, Name>;
