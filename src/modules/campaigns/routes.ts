import type { NativeStackNavigationProp, NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';
import type { AskedForNew } from '@/ui/ways/useAskedForNew';

/** Opens a record, a copy of one, or a new one. */
type Draft = { id?: string; duplicate?: boolean } | undefined;

export type CampaignsRoutes = {
  CampaignList: (MenuRouteParams & AskedForNew) | undefined;
  CampaignEdit: { id: string; duplicate?: boolean };
  AudienceList: MenuRouteParams | undefined;
  AudienceDetail: { id: string; name: string };
  AutomationList: MenuRouteParams | undefined;
  AutomationEdit: Draft;
  FormList: MenuRouteParams | undefined;
  FormEdit: Draft;
  CampaignReports: MenuRouteParams | undefined;
  CampaignSettings: MenuRouteParams | undefined;
};

export type CampaignsScreenProps<Name extends keyof CampaignsRoutes> = NativeStackScreenProps<CampaignsRoutes, Name>;
export type CampaignsNavigation = NativeStackNavigationProp<CampaignsRoutes>;
