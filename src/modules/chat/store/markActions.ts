import { apiClient } from '@/api/client';

import type { GetChat, MarkActions } from './actions';
import { type SetChat, withMessage } from './state';

export const markActions = (set: SetChat, get: GetChat): MarkActions => ({
  react: async (spaceId, id, emoji) => {
    const message = await apiClient.reactChatMessage(spaceId, id, emoji).catch(() => null);
    if (message) get().applyMessageUpdate(spaceId, message);
  },
  pin: async (spaceId, id, pinned) => {
    const message = await apiClient.pinChatMessage(spaceId, id, pinned).catch(() => null);
    if (!message) return;
    get().applyMessageUpdate(spaceId, message);
    await get().loadPins(spaceId);
  },
  toggleStar: async (spaceId, id) => {
    const answer = await apiClient.toggleChatSave(spaceId, id).catch(() => null);
    if (!answer) return false;
    set((state) => withMessage(state, { id, spaceId }, (message) => ({ ...message, saved: answer.saved })));
    return answer.saved;
  },
});
