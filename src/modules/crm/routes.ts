import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { ItemRouteParams, MenuRouteParams } from '@/ui/ways/routeParams';

export type CrmRoutes = {
  CrmPipeline: MenuRouteParams | undefined;
  CrmDeal: ItemRouteParams;
  CrmPeople: MenuRouteParams | undefined;
  CrmForecast: MenuRouteParams | undefined;
  CrmLeads: MenuRouteParams | undefined;
  CrmImport: MenuRouteParams | undefined;
};

export type CrmScreenProps<Name extends keyof CrmRoutes> = NativeStackScreenProps<CrmRoutes, Name>;
