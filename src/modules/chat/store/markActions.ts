import { apiClient } from '@/api/client';

import type { GetChat, MarkActions } from './actions';
import { type SetChat, withMessage } from './state';

/** A mark that fails stays as it was, which the person sees. Where only its answer was lost, the live connection brings it. */
const unmarked = () => null;

export const markActions = (set: SetChat, get: GetChat): MarkActions => ({
  react: async (spaceId, id, emoji) => {
    const message = await apiClient.reactChatMessage(spaceId, id, emoji).catch(unmarked);
    if (message) get().applyMessageUpdate(spaceId, message);
  },
  pin: async (spaceId, id, pinned) => {
    const message = await apiClient.pinChatMessage(spaceId, id, pinned).catch(unmarked);
    if (!message) return;
    get().applyMessageUpdate(spaceId, message);
    await get().loadPins(spaceId);
  },
  toggleStar: async (spaceId, id) => {
    const answer = await apiClient.toggleChatSave(spaceId, id).catch(unmarked);
    if (!answer) return false;
    set((state) => withMessage(state, { id, spaceId }, (message) => ({ ...message, saved: answer.saved })));
    return answer.saved;
  },
});
