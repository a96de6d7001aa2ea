/*
 * Gives the module's menu a single entry, which opens BookingsHome and is marked by path.
 */
import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { BookingsRoutes } from './routes';

export const bookingsMenu: ModuleMenu<BookingsRoutes> = {
  startsAfresh: true,
  entries: { '': { opens: 'BookingsHome', isMarked: markedByPath('BookingsHome') } },
};
