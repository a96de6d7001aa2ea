import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type AdminRoutes = {
  AdminOrganization: MenuRouteParams | undefined;
  AdminUsers: MenuRouteParams | undefined;
  AdminMailGroups: MenuRouteParams | undefined;
  AdminRoles: MenuRouteParams | undefined;
  AdminDomains: MenuRouteParams | undefined;
  AdminBilling: MenuRouteParams | undefined;
};

export type AdminScreenProps<Name extends keyof AdminRoutes> = NativeStackScreenProps<AdminRoutes, Name>;
