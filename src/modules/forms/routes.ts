import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type FormsRoutes = {
  FormsHome: MenuRouteParams | undefined;
};

export type FormsScreenProps = NativeStackScreenProps<FormsRoutes, 'FormsHome'>;
