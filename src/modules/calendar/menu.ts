import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { CalendarRoutes } from './routes';

export const calendarMenu: ModuleMenu<CalendarRoutes> = {
  entries: { '': { opens: 'CalendarHome', isMarked: markedByPath('CalendarHome') } },
};
