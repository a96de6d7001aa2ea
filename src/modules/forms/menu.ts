import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { FormsRoutes } from './routes';

export const formsMenu: ModuleMenu<FormsRoutes> = {
  startsAfresh: true,
  entries: { '': { opens: 'FormsHome', isMarked: markedByPath('FormsHome') } },
};
