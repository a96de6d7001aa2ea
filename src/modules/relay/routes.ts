import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type RelayRoutes = {
  RelayHome: MenuRouteParams | undefined;
  RelayActivity: MenuRouteParams | undefined;
  RelayTemplates: MenuRouteParams | undefined;
  RelayTemplateEdit: { id?: string; duplicate?: boolean } | undefined;
  RelayDomains: MenuRouteParams | undefined;
  RelayKeys: MenuRouteParams | undefined;
  RelayWebhooks: MenuRouteParams | undefined;
  RelaySuppressions: MenuRouteParams | undefined;
  RelaySettings: MenuRouteParams | undefined;
};

export type RelayScreenProps<Name extends keyof RelayRoutes> = NativeStackScreenProps<RelayRoutes, Name>;
