/*
 * Names the module's screens and the parameters each takes, so that navigation calls and screen
 * props are checked against one list.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { ItemRouteParams, MenuRouteParams } from '@/ui/ways/routeParams';

export type SupportRoutes = {
  SupportList: MenuRouteParams | undefined;
  SupportDetail: ItemRouteParams;
  SupportCompose: undefined;
  SupportKb: MenuRouteParams | undefined;
  /**
   * The id may be missing, so the screen must cope without one.
   */
  SupportKbEdit: { id?: string } | undefined;
  SupportMacros: MenuRouteParams | undefined;
  SupportAutomations: MenuRouteParams | undefined;
  SupportReports: MenuRouteParams | undefined;
};

export type SupportScreenProps<Name extends keyof SupportRoutes> = NativeStackScreenProps<SupportRoutes, Name>;
