import { type ModuleMenu, markedByPath } from '@/ui/moduleMenu';

import type { ChatRoutes } from './routes';

export const chatMenu: ModuleMenu<ChatRoutes> = {
  entries: { '': { opens: 'ChatList', isMarked: markedByPath('ChatList') } },
};
