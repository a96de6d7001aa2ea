import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { DriveRoutes } from './routes';

export const driveMenu: ModuleMenu<DriveRoutes> = {
  entries: { '': { opens: 'DriveBrowser', params: { folderId: '' }, isMarked: markedByPath('DriveBrowser') } },
};
