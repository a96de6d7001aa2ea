import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/routeParams';

export type DriveRoutes = {
  /** Without a folder it shows the root. */
  DriveBrowser: (MenuRouteParams & { folderId?: string }) | undefined;
};

export type DriveScreenProps<Name extends keyof DriveRoutes> = NativeStackScreenProps<DriveRoutes, Name>;
