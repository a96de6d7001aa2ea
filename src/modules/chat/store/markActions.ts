import { apiClient } from '@/api/client';

import { userReacted } from '../format';
import type { GetChat, MarkActions } from './actions';
import { type ChatState, type SetChat, withMessage } from './state';

/** A mark that fails stays as it was, which the person sees. Where only its answer was lost, the live connection brings it. */
const unmarked = () => null;

/** A message as the person sees it when they tap. */
const shownIn = ({ messagesBySpace }: ChatState, spaceId: string, id: string) =>
  messagesBySpace[spaceId]?.find((message) => message.id === id);

export const markActions = (set: SetChat, get: GetChat): MarkActions => ({
  react: async (spaceId, id, emoji) => {
    const before = shownIn(get(), spaceId, id);
    const isGiven = userReacted(before?.reactions ?? {}, emoji, get().currentUserId ?? undefined);
    const message = await apiClient.reactChatMessage(spaceId, id, emoji, isGiven).catch(unmarked);
    // What the live connection has brought meanwhile may be newer than a late answer.
    if (message && shownIn(get(), spaceId, id) === before) get().applyMessageUpdate(spaceId, message);
  },
  pin: async (spaceId, id, pinned) => {
    const before = shownIn(get(), spaceId, id);
    const message = await apiClient.pinChatMessage(spaceId, id, pinned).catch(unmarked);
    if (!message) return;
    if (shownIn(get(), spaceId, id) === before) get().applyMessageUpdate(spaceId, message);
    await get().loadPins(spaceId);
  },
  toggleStar: async (spaceId, id) => {
    const answer = await apiClient.toggleChatSave(spaceId, id, shownIn(get(), spaceId, id)?.saved).catch(unmarked);
    if (!answer) return false;
    set((state) => withMessage(state, { id, spaceId }, (message) => ({ ...message, saved: answer.saved })));
    return answer.saved;
  },
});
