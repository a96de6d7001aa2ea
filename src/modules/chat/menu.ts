/*
 * Gives chat its one menu entry, which opens `ChatList`.
 */
import { type ModuleMenu, markedByPath } from '@/ui/page/moduleMenu';

import type { ChatRoutes } from './routes';

export const chatMenu: ModuleMenu<ChatRoutes> = {
  entries: { '': { opens: 'ChatList', isMarked: markedByPath('ChatList') } },
};
