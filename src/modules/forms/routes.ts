import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

/** The pages take turns on one screen, so it knows by itself which ones have led here. Back leads through them. */
type FormsParams = MenuRouteParams & { before?: string[] };

export type FormsRoutes = {
  FormsHome: FormsParams | undefined;
};

export type FormsScreenProps = NativeStackScreenProps<FormsRoutes, 'FormsHome'>;
