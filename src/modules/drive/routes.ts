import type { NativeStackScreenProps } from '@react-navigation/native-stack';

import type { MenuRouteParams } from '@/ui/ways/routeParams';

export type DriveRoutes = {
  /** Drive at a folder, or at the root without one. */
  DriveBrowser: (MenuRouteParams & { folderId?: string }) | undefined;
};

export type DriveScreenProps<Name extends keyof DriveRoutes> = NativeStackScreenProps<DriveRoutes, Name>;
