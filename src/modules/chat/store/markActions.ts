import { apiClient } from '@/api/client';
import { tellUnchanged } from '@/ui/tellUnchanged';

import type { GetChat, MarkActions } from './actions';
import { type SetChat, withMessage } from './state';

const tell = (failure: unknown) => {
  tellUnchanged(failure);
  return null;
};

export const markActions = (set: SetChat, get: GetChat): MarkActions => ({
  react: async (spaceId, id, emoji) => {
    const message = await apiClient.reactChatMessage(spaceId, id, emoji).catch(tell);
    if (message) get().applyMessageUpdate(spaceId, message);
  },
  pin: async (spaceId, id, pinned) => {
    const message = await apiClient.pinChatMessage(spaceId, id, pinned).catch(tell);
    if (!message) return;
    get().applyMessageUpdate(spaceId, message);
    await get().loadPins(spaceId);
  },
  toggleStar: async (spaceId, id) => {
    const answer = await apiClient.toggleChatSave(spaceId, id).catch(tell);
    if (!answer) return false;
    set((state) => withMessage(state, { id, spaceId }, (message) => ({ ...message, saved: answer.saved })));
    return answer.saved;
  },
});
