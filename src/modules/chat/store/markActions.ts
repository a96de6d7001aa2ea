import { apiClient } from '@/api/client';
import { getApiErrorMessage } from '@/api/errors';
import { alert } from '@/ui/dialogs/dialogs';

import type { GetChat, MarkActions } from './actions';
import { type SetChat, withMessage } from './state';

/** Says why a mark can't be seen. It may have arrived all the same, where only the answer was lost. */
const tell = (failure: unknown) => {
  alert('Something went wrong', getApiErrorMessage(failure, 'Try again.'));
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
