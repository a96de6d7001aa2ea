import type { MenuRouteParams } from '@/ui/routeParams';

export type ShopRoutes = {
  ShopStorefront: MenuRouteParams | undefined;
  ShopProducts: MenuRouteParams | undefined;
  ShopProduct: { id?: string } | undefined;
  ShopPayments: MenuRouteParams | undefined;
  ShopSettings: MenuRouteParams | undefined;
  ShopOrders: undefined;
  ShopOrder: { id: string; orderNumber: string };
};
