import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type CalendarRoutes = {
  CalendarHome: MenuRouteParams | undefined;
  EventDetail: { id: string };
  /** Changes an event, or makes a new one: a copy of another, or one that begins at a moment. */
  EventEdit: { id?: string; duplicateOf?: string; defaultStartAt?: string } | undefined;
};

export type CalendarScreenProps<Name extends keyof CalendarRoutes> = NativeStackScreenProps<CalendarRoutes, Name>;
