import type { ItemRouteParams, MenuRouteParams } from '@/ui/routeParams';

export type CrmRoutes = {
  CrmPipeline: MenuRouteParams | undefined;
  CrmDeal: ItemRouteParams;
  CrmPeople: MenuRouteParams | undefined;
  CrmForecast: MenuRouteParams | undefined;
  CrmLeads: MenuRouteParams | undefined;
  CrmImport: MenuRouteParams | undefined;
};
