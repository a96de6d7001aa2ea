/*
 * Types the module's single screen for the navigator; its parameters may be left out.
 */
import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type BookingsRoutes = {
  BookingsHome: MenuRouteParams | undefined;
};

export type BookingsScreenProps = NativeStackScreenProps<BookingsRoutes, 'BookingsHome'>;
