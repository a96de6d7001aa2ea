import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type ShopRoutes = {
  ShopStorefront: MenuRouteParams | undefined;
  ShopProducts: MenuRouteParams | undefined;
  /** Without an id it makes a new product. */
  ShopProduct: { id?: string } | undefined;
  ShopPayments: MenuRouteParams | undefined;
  ShopSettings: MenuRouteParams | undefined;
  ShopOrders: undefined;
  ShopOrder: { id: string; orderNumber: string };
};

export type ShopScreenProps<Name extends keyof ShopRoutes> = NativeStackScreenProps<ShopRoutes, Name>;
