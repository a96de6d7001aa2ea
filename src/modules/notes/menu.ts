import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { NotesRoutes } from './routes';

export const notesMenu: ModuleMenu<NotesRoutes> = {
  entries: { '': { opens: 'NotesHome', isMarked: markedByPath('NotesHome') } },
};
