import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/routeParams';

export type NotesRoutes = {
  NotesHome: MenuRouteParams | undefined;
};

export type NotesScreenProps = NativeStackScreenProps<NotesRoutes, 'NotesHome'>;
