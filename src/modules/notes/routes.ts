import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type NotesRoutes = {
  /** The notes. The open one is a parameter, so that a phone that has ended the app goes on with it. */
  NotesHome: (MenuRouteParams & { noteId?: string }) | undefined;
};

export type NotesScreenProps = NativeStackScreenProps<NotesRoutes, 'NotesHome'>;
