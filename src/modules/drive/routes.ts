import type { MenuRouteParams } from '@/ui/routeParams';

export type DriveRoutes = {
  /** Without a folder it shows the root. */
  DriveBrowser: (MenuRouteParams & { folderId?: string }) | undefined;
};
