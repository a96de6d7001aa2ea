import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type PortalRoutes = {
  PortalHubs: MenuRouteParams | undefined;
  PortalPages: MenuRouteParams | undefined;
  PortalPage: { portalId: string; id?: string };
  PortalReference: MenuRouteParams | undefined;
  PortalSdks: MenuRouteParams | undefined;
  PortalChangelog: MenuRouteParams | undefined;
  PortalInsights: MenuRouteParams | undefined;
  PortalAsk: MenuRouteParams | undefined;
  PortalReviews: MenuRouteParams | undefined;
  PortalExplorer: MenuRouteParams | undefined;
  PortalGuide: MenuRouteParams | undefined;
  PortalReader: MenuRouteParams | undefined;
  PortalSettings: MenuRouteParams | undefined;
  PortalImport: MenuRouteParams | undefined;
};

export type PortalScreenProps<Name extends keyof PortalRoutes> = NativeStackScreenProps<PortalRoutes, Name>;
